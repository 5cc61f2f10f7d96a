// Cards: whom they serve, what they bring him, and what they sell for.
#include "Cards.h"

#include <algorithm>

#include "../Realm.h"
#include "Quests.h"
#include "Reserves.h"
#include "Roster.h"
#include "game/constant/CapitalType.h"
#include "game/constant/GameFuncType.h"

namespace {

constexpr int NOWHERE = -1;
constexpr const char* NOBODY = "0";
const std::string NO_CARD = "[没有这张副将|No such deputy]";

// In the order in which the table has them for each star.
constexpr const char* VALUES[] = {"atk", "defence", "matrixSoldier", "skillAtk", "skillDefence"};

const Json& table(const Visitor& player) { return player.realm.script.table("cards"); }
const Json& formOf(const Visitor& player, const Json& card) {
  return table(player)["cards"].at(card["id"].dump());
}

void tellCard(Visitor& player, const Json& card) { player.say("GC_CARD_HERO", {{"card", card}}); }

std::vector<int> worn(Visitor& player, const Json& hero) {
  std::vector<int> ids;
  for (const Json& card : player.role()["cards"]) {
    if (card["heroUuid"] == hero["heroUUID"]) ids.push_back(card["id"]);
  }
  return ids;
}

int countWorn(const std::vector<int>& worn, const Json& skill) {
  return static_cast<int>(std::ranges::count_if(skill["cards"], [&](const Json& card) {
    return std::ranges::find(worn, card.get<int>()) != worn.end();
  }));
}

Json skillsOf(Visitor& player, const Json& hero) {
  Json open = Json::array();
  const std::vector<int> cards = worn(player, hero);
  for (const auto& [id, skill] : table(player)["skills"].items()) {
    if (countWorn(cards, skill) > 0) open.push_back(std::stoi(id));
  }
  return open;
}

void add(Json& sum, const std::string& value, int amount) {
  sum[value] = sum.value(value, 0) + amount;
}

// Stars, what suits this hero, and the skill that he has chosen.
Json broughtTo(Visitor& player, const Json& hero) {
  Json sum = Json::object();
  const Json own = heroValues(player.realm, hero["heroID"], hero["level"]);
  for (const Json& card : player.role()["cards"]) {
    if (card["heroUuid"] != hero["heroUUID"]) continue;
    const Json& quality = table(player)["qualities"][card["quality"].dump()];
    const Json& star = quality["stars"][card["cardHeroLevel"].get<std::size_t>() - 1];
    for (std::size_t i = 0; i < std::size(VALUES); ++i) add(sum, VALUES[i], star[i]);
    const std::string helped = formOf(player, card)["helps"].value(hero["heroID"].dump(), "");
    if (!helped.empty())
      add(sum, helped, own[helped].get<int>() * quality["helps"].get<int>() / 100);
  }
  const int chosen = hero.value("cardSkillID", 0);
  if (chosen == 0) return sum;
  const Json& skill = table(player)["skills"].at(std::to_string(chosen));
  const int active = countWorn(worn(player, hero), skill) - 1;
  for (int i = 0; i < std::min(active, static_cast<int>(skill["brings"].size())); ++i) {
    for (const auto& [value, amount] : skill["brings"][i].items()) add(sum, value, amount);
  }
  return sum;
}

// His values follow his cards, and a skill without cards is none.
void serve(Visitor& player, Json& hero) {
  const Json skills = skillsOf(player, hero), chosen = hero.value("cardSkillID", 0);
  if (chosen != 0 && std::ranges::find(skills, chosen) == skills.end())
    player.setHero(hero, {{"cardSkillID", 0}});
  strengthen(player, hero, "cards", broughtTo(player, hero));
}

void serveWhoLeads(Visitor& player, const Json& id) {
  if (Json* hero = player.hero("heroUUID", id)) serve(player, *hero);
}

void free(Visitor& player, Json& card) {
  card.update({{"heroUuid", NOBODY}, {"post", NOWHERE}});
  tellCard(player, card);
}

// The one that is asked for, or the first that is open and free.
int placeFor(Visitor& player, const Json& hero, int wanted) {
  const Json levels = table(player)["slots"].value(hero["quality"].dump(), Json::array());
  for (int post = 0; post < static_cast<int>(levels.size()); ++post) {
    if (levels[post] > hero["level"]) continue;
    if (post == wanted) return post;
    const bool isFree = std::ranges::none_of(player.role()["cards"], [&](const Json& card) {
      return card["heroUuid"] == hero["heroUUID"] && card["post"] == post;
    });
    if (wanted == NOWHERE && isFree) return post;
  }
  return NOWHERE;
}

std::string appoint(Visitor& player, const Json& asked) {
  Json* card = ownedCard(player, asked["cardHeroId"]);
  const Json* hero = player.hero("heroUUID", asked["targetHeroId"]);
  if (!card || !hero) return NO_CARD;
  const int post = placeFor(player, *hero, asked["index"]);
  if (post == NOWHERE) return "[没有空闲的副将位|No free place for a deputy]";
  const Json former = (*card)["heroUuid"], id = (*hero)["heroUUID"];
  for (Json& other : player.role()["cards"]) {
    if (&other != card && other["heroUuid"] == id && other["post"] == post) free(player, other);
  }
  card->update({{"heroUuid", id}, {"post", post}});
  tellCard(player, *card);
  if (former != id) serveWhoLeads(player, former);
  serveWhoLeads(player, id);
  return {};
}

// Each to the same place beside the other, if both have it. Their combos go with them.
std::string exchange(Visitor& player, Json& one, Json& other) {
  bool isWhole = true;
  for (Json& card : player.role()["cards"]) {
    const bool isOnes = card["heroUuid"] == one["heroUUID"];
    if (!isOnes && card["heroUuid"] != other["heroUUID"]) continue;
    if (placeFor(player, isOnes ? other : one, card["post"]) == NOWHERE) {
      isWhole = false;
      continue;
    }
    card["heroUuid"] = (isOnes ? other : one)["heroUUID"];
    tellCard(player, card);
  }
  const Json combo = one.value("cardSkillID", 0);
  player.setHero(one, {{"cardSkillID", other.value("cardSkillID", 0)}});
  player.setHero(other, {{"cardSkillID", combo}});
  for (Json* hero : {&one, &other}) serve(player, *hero);
  return isWhole ? ""
                 : "[有的副将未动：对方尚无此位|Some deputies stay: the other has no place yet]";
}

std::string dismiss(Visitor& player, const Json& asked) {
  Json* card = ownedCard(player, asked["cardHeroId"]);
  if (!card || (*card)["post"] == NOWHERE) return NO_CARD;
  const Json former = (*card)["heroUuid"];
  free(player, *card);
  serveWhoLeads(player, former);
  return {};
}

std::string sell(Visitor& player, const Json& asked) {
  const Json* card = ownedCard(player, asked["cardHeroId"]);
  if (!card) return NO_CARD;
  if ((*card)["post"] != NOWHERE) return "[请先卸任此副将|Remove this deputy from his hero first]";
  int copies = 1 + (*card)["cardHeroExp"].get<int>();
  for (int star = 1; star < (*card)["cardHeroLevel"]; ++star)
    copies += table(player)["copies"][star - 1].get<int>();
  const int price = priceOfCard(player, *card);
  Json& cards = player.role()["cards"];
  cards.erase(cards.begin() + (card - &cards[0]));
  player.say("GC_DELETE_CARD_HERO", {{"cardHeroId", asked["cardHeroId"]}});
  player.gain(CapitalType::TYPE_SILVER, copies * price);
  return {};
}

std::string tellSkills(Visitor& player, const Json& asked) {
  const Json* hero = player.hero("heroUUID", asked["heroId"]);
  if (!hero) return NO_CARD;
  player.say("GC_CARD_HERO_SKILLS",
             {{"heroId", asked["heroId"]}, {"skills", skillsOf(player, *hero)}});
  return {};
}

std::string tellTotals(Visitor& player, const Json& asked) {
  const Json* hero = player.hero("heroUUID", asked["heroID"]);
  if (!hero) return NO_CARD;
  Json totals = Json::array();
  const Json brought = broughtTo(player, *hero);
  for (const auto& [value, amount] : brought.items())
    totals.push_back({{"key", table(player)["values"][value]["key"]}, {"value", amount}});
  player.say("GC_CARDS_TOTAL_PROPS", {{"heroID", asked["heroID"]}, {"properties", totals}});
  return {};
}

std::string chooseSkill(Visitor& player, const Json& asked) {
  Json* hero = player.hero("heroUUID", asked["heroId"]);
  if (!hero) return NO_CARD;
  const Json skills = skillsOf(player, *hero);
  if (std::ranges::find(skills, asked["skillId"]) == skills.end())
    return "[他还不会这个组合技|He doesn't know this combo yet]";
  player.say("GC_CHOOSE_CARD_HERO_SKILLS", asked);
  player.setHero(*hero, {{"cardSkillID", asked["skillId"]}});
  serve(player, *hero);
  return tellTotals(player, {{"heroID", asked["heroId"]}});
}

// The way to the cards is there once a quest has opened it.
void tellWay(Visitor& player, const std::string&, const Json&) {
  const Json& heroes = player.role()["heroes"];
  if (!player.isPlaying || !hasOpened(player, GameFuncType::OPEN_CARD_HERO) ||
      player.told.contains("cards"))
    return;
  player.told["cards"] = true;
  player.say("GC_CARD_HERO_SHOW",
             {{"show", 1},
              {"shine", player.role()["cards"].empty() ? 1 : 0},
              {"heroId", heroes.empty() ? Json(NOBODY) : heroes[0]["heroUUID"]}});
}

void tellCards(Visitor& player, const std::string&, const Json&) {
  player.say("GC_CARD_HERO_LIST", {{"cards", player.role()["cards"]}});
  for (Json& hero : player.role()["heroes"]) serve(player, hero);
}

void freeLeftOnes(Visitor& player, const std::string&, const Json&) {
  for (Json& card : player.role()["cards"]) {
    if (card["post"] != NOWHERE && !player.hero("heroUUID", card["heroUuid"])) free(player, card);
  }
}

const Exchanges EXCHANGES{{Exchanges::DEPUTIES, exchange}};
const Requests REQUESTS{
    {"CG_LEAD_CARD_HERO", appoint},       {"CG_UNLEAD_CARD_HERO", dismiss},
    {"CG_SELL_CARD_HERO", sell},          {"CG_CARD_HERO_SKILLS", tellSkills},
    {"CG_CARDS_TOTAL_PROPS", tellTotals}, {"CG_CHOOSE_CARD_HERO_SKILLS", chooseSkill}};
const Deeds DEEDS{{"login", tellCards}, {"", tellWay}, {"CG_FIRE_HERO", freeLeftOnes}};

}  // namespace

Json* ownedCard(Visitor& player, const Json& id) {
  Json& cards = player.role()["cards"];
  const auto found = std::ranges::find(cards, id, [](const Json& card) { return card["id"]; });
  return found == cards.end() ? nullptr : &*found;
}

int priceOfCard(const Visitor& player, const Json& card) {
  return table(player)["qualities"][formOf(player, card)["quality"].dump()]["price"];
}

CardGain gainCard(Visitor& player, int id) {
  const Json form = {{"id", id}};
  Json* card = ownedCard(player, id);
  if (!card) {
    player.role()["cards"].push_back({{"id", id},
                                      {"heroUuid", NOBODY},
                                      {"post", NOWHERE},
                                      {"cardHeroLevel", 1},
                                      {"cardHeroExp", 0},
                                      {"quality", formOf(player, form)["quality"]}});
    tellCard(player, player.role()["cards"].back());
    return CardGain::New;
  }
  const Json& copies = table(player)["copies"];
  const auto level = (*card)["cardHeroLevel"].get<std::size_t>();
  if (level > copies.size()) {
    player.gain(CapitalType::TYPE_SILVER, priceOfCard(player, form));
    return CardGain::Sold;
  }
  const int copy = (*card)["cardHeroExp"].get<int>() + 1;
  const bool rises = copy >= copies[level - 1];
  card->update({{"cardHeroLevel", rises ? level + 1 : level}, {"cardHeroExp", rises ? 0 : copy}});
  tellCard(player, *card);
  serveWhoLeads(player, (*card)["heroUuid"]);
  return CardGain::Grown;
}
