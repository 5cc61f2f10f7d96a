// A bag of 500 items, a tavern of 300 heroes and 300 cards.
#include "../LongList.h"

#include "../Scene.h"
#include "game/constant/WindowType.h"
#include "server/rules/Goods.h"
#include "support/City.h"
#include "support/ServerPlayer.h"

namespace {

constexpr int ITEMS = 500, HEROES = 300, CARDS = 300;

// Some of everything there is, so that many pictures are needed.
bool bagOpensAndScrolls() {
  const ServerPlayer server;
  const Json& table = server.realm.script.table("goods")["goods"];
  Json items = Json::array();
  for (auto known = table.begin(); items.size() < ITEMS; ++known) {
    if (known == table.end()) known = table.begin();
    items.push_back(goodsOf(server.realm, std::stoi(known.key())));
    items.back().update(
        {{"bagId", 1}, {"index", items.size()}, {"uuid", std::to_string(items.size())}});
  }
  Talk::say("GC_BAG_UPDATE", {{"bagId", 1}, {"capacity", ITEMS}, {"items", items}});
  return opensAndScrolls("500 items open; bare: once more",
                         "they scroll, slowest frame; bare: median", {WindowType::WINDOW_BAG, 20});
}

std::vector<int> facesOf(const Json& heroes) {
  std::vector<int> faces;
  for (const Json& hero : heroes) {
    if (hero.contains("face")) faces.push_back(hero["face"]);
  }
  return faces;
}

bool tavernOpensAndScrolls() {
  const ServerPlayer server;
  const auto faces = facesOf(server.realm.script.table("heroes")["heroes"]);
  Json heroes = Json::array();
  for (int id = 1; id <= HEROES; ++id) {
    const int face = faces[static_cast<std::size_t>(id) % faces.size()];
    heroes.push_back({{"heroID", id},
                      {"name", "hero"},
                      {"level", 1},
                      {"quality", 1 + id % 6},
                      {"headIconID", face},
                      {"modelID", face},
                      {"soldierType", 1 + id % 4},
                      {"extraInfo", "{}"}});
  }
  const auto answer = [&] {
    Talk::say("GC_TAVERN_MILITARY_HERO_LIST",
              {{"heros", heroes}, {"currentHired", 1}, {"maxCanHire", 8}});
  };
  return opensAndScrolls("300 heroes in the tavern open; bare: once more",
                         "they scroll, slowest frame; bare: median",
                         {WindowType::WINDOW_PUB, 8, answer});
}

bool cardsOpenAndScroll() {
  const ServerPlayer server;
  Json cards = Json::array();
  const Json& table = server.realm.script.table("cards")["cards"];
  for (auto known = table.begin(); cards.size() < CARDS; ++known) {
    if (known == table.end()) known = table.begin();
    cards.push_back({{"id", std::stoi(known.key())}, {"quality", 4}, {"cardHeroLevel", 1}});
  }
  Talk::say("GC_CARD_HERO_LIST", {{"cards", cards}});
  return opensAndScrolls("300 cards open; bare: once more",
                         "they scroll, slowest frame; bare: median",
                         {WindowType::WINDOW_CARD_SECOND, 8});
}

const Scene BAG{"bag", bagOpensAndScrolls, {.isRasterised = false}};
const Scene TAVERN{"tavern", tavernOpensAndScrolls, {.isRasterised = false}};
const Scene ROSTER{"cards", cardsOpenAndScroll, {.isRasterised = false}};

}  // namespace
