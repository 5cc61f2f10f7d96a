// The prayer for cards: free once in a while, for a stick or for gold, and ten at once.
#include <algorithm>

#include "../Realm.h"
#include "Cards.h"
#include "Items.h"
#include "Markup.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr auto FREE_EVERY = 8h;
constexpr int GOLD = 50, GOLD_FOR_TEN = 450, STICK = 5023, BEST = 6;
constexpr int MOST_LUCK = 100, LUCK = 4;  // it grows until a card of the best quality comes
constexpr std::size_t LINES = 20;

struct Resource {
  int material, currency, amount;  // as clients picture it, and as rewards count it
  const char* name;
};
constexpr Resource RESOURCES[] = {{1, 3, 3000, "[银币|Silver]"},
                                  {2, 4, 2000, "[木材|Wood]"},
                                  {3, 7, 2000, "[粮食|Grain]"},
                                  {11, 9, 40, "[武魂|Hero spirit]"}};

struct Answer {
  Json told;  // as GC_CARD_HERO_GET has it
  int worth = 0;
  std::string news;
};

Json& stateOf(Visitor& player) { return player.role()["prayer"]; }
bool hasStick(Visitor& player) { return countGoods(player, STICK) > 0; }

std::string coloured(const std::string& name, int quality) {
  constexpr const char* COLOURS[] = {"#e5b54c", "#ff6a4a", "#d48dff"};
  return std::string("<font color='") + COLOURS[quality - 4] + "'>" + name + "</font>";
}

Answer giveResource(Visitor& player) {
  const Resource& given = RESOURCES[player.realm.draw(std::size(RESOURCES))];
  const std::string name = given.name + (" ×" + amountText(given.amount));
  player.gain(given.currency, given.amount);
  const Json extra = {
      {"specialCardType", 1}, {"icon", std::to_string(given.material)}, {"name", name}};
  return {{{"cardHeroID", 0}, {"status", 0}, {"extraInfo", extra}}, 0, "[祈得|Received ]" + name};
}

Answer giveCard(Visitor& player) {
  const int luck = stateOf(player)["luck"], chance = player.realm.draw(100);
  const int quality = luck >= MOST_LUCK || chance < 6 ? BEST : chance < 35 ? 5 : 4;
  stateOf(player)["luck"] = quality == BEST ? 0 : std::min(luck + LUCK, MOST_LUCK);
  std::vector<std::pair<int, const Json*>> cards;
  for (const auto& [id, card] : player.realm.script.table("cards")["cards"].items()) {
    if (card["quality"] == quality) cards.emplace_back(std::stoi(id), &card);
  }
  const auto& [id, card] = cards[player.realm.draw(static_cast<int>(cards.size()))];
  const CardGain gain = gainCard(player, id);
  return {{{"cardHeroID", id}, {"status", static_cast<int>(gain)}},
          quality * 10 + (gain == CardGain::New ? 1 : 0),
          "[得副将|Deputy ]" + coloured((*card)["name"], quality)};
}

Answer answerTo(Visitor& player, bool isFirst) {
  return !isFirst && player.realm.draw(8) == 0 ? giveResource(player) : giveCard(player);
}

int freeIn(Visitor& player) { return player.timers().left("prayer"); }

void tellNews(Visitor& player, const std::string& news, int worth) {
  Json& state = stateOf(player);
  const Json line = {{"order", state["count"]}, {"news", news}};
  state["news"].push_back(line);
  if (state["news"].size() > LINES) state["news"].erase(0);
  player.say("GC_CARD_HERO_PERSON_SINGLE", line);
  if (worth < BEST * 10) return;
  Json told = line;
  told["news"] = player.role()["character"]["name"].get<std::string>() + ": " + news;
  Json& world = player.realm.state["prayers"];
  world.push_back(told);
  if (world.size() > LINES) world.erase(0);
  player.realm.announce("GC_CARD_HERO_WORLD_SINGLE", told);
}

// Many prayers show the best of what they brought, and tell all.
void pray(Visitor& player, int times) {
  std::vector<Answer> answers;
  for (int i = 0; i < times; ++i) {
    Json& count = stateOf(player)["count"];
    answers.push_back(answerTo(player, count == 0));
    count = count.get<int>() + 1;
  }
  Json best = std::ranges::max_element(answers, {}, &Answer::worth)->told;
  if (times > 1) {
    gainGoods(player, STICK);
    stateOf(player)["hasTen"] = best["extraGet"] = 1;
  }
  player.say("GC_CARD_HERO_GET", best);
  player.say("GC_CARD_HERO_PANEL_UPDATE", {{"freeCD", freeIn(player)},
                                           {"advancedGold", GOLD},
                                           {"tenTimesGold", GOLD_FOR_TEN},
                                           {"lucky", stateOf(player)["luck"]},
                                           {"hasTenTimePray", stateOf(player)["hasTen"]}});
  for (const Answer& answer : answers) tellNews(player, answer.news, answer.worth);
}

std::string tellPanel(Visitor& player, const Json&) {
  const Json& state = stateOf(player);
  player.say("GC_CARD_HERO_PANEL", {{"freeCDDesc", std::chrono::seconds(FREE_EVERY).count()},
                                    {"nowGold", GOLD},
                                    {"freeCD", freeIn(player)},
                                    {"advancedGold", GOLD},
                                    {"tenTimesGold", GOLD_FOR_TEN},
                                    {"lucky", state["luck"]},
                                    {"hasTenTimePray", state["hasTen"]},
                                    {"worldNews", player.realm.state["prayers"]},
                                    {"extraInfo", {{"freeItemId", STICK}}}});
  player.say("GC_CARD_HERO_PERSON_LIST", {{"persionNews", state["news"]}});
  return {};
}

std::string prayFree(Visitor& player, const Json&) {
  if (freeIn(player) > 0) return "[时辰未到|It isn't time yet]";
  player.timers().start("prayer", FREE_EVERY);
  pray(player, 1);
  return {};
}

Price priceOf(Visitor& player, const Json&) {
  return {freeIn(player) == 0 || hasStick(player) ? 0 : GOLD};
}

std::string prayOnce(Visitor& player, const Json& asked) {
  if (freeIn(player) == 0) return prayFree(player, asked);
  if (hasStick(player)) payGoods(player, STICK);
  pray(player, 1);
  return {};
}

std::string prayTenTimes(Visitor& player, const Json&) {
  pray(player, 10);
  return {};
}

const Requests REQUESTS{{"CG_CARD_HERO_PANEL", tellPanel}, {"CG_CARD_HERO_FREE", prayFree}};
const PaidActions PAID{{ConsumeType::CARD_PRAY_ADVANCED, {priceOf, prayOnce}},
                       {ConsumeType::CARD_PRAY_TENTIMES, {GOLD_FOR_TEN, prayTenTimes}}};

}  // namespace
