// The map of the stars: heroes light it point by point, and players beat it point by point.
#include <algorithm>

#include "../Realm.h"
#include "Battle.h"
#include "Effects.h"
#include "Goods.h"
#include "Levels.h"
#include "Reserves.h"
#include "Roster.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"

namespace {

using namespace CapitalType;

constexpr const char *SKILLS = "stars", *MANSIONS = "mansions";
constexpr int FIRST_LEVEL = 10, WORTH = 140;  // of those who fight for the stars
enum State { Locked, Behind, Next, Lit };
const std::string NO_HERO = "[没有这名武将|No such hero]", NO_STAR = "[没有这颗星|No such star]";

const Json& pages(const Visitor& player) { return player.realm.script.table("stars")["pages"]; }

// Points are counted through all pages; their ids begin at 101, 201 and so on.
struct Point {
  int page = 0, place = 0;
  int id() const { return (page + 1) * 100 + place + 1; }
};

std::vector<Point> points(const Visitor& player) {
  std::vector<Point> all;
  int page = 0;
  for (const Json& each : pages(player)) {
    for (int place = 0; place < static_cast<int>(each["points"].size()); ++place)
      all.push_back({page, place});
    ++page;
  }
  return all;
}

bool isLast(const Visitor& player, const Point& point) {
  return point.place + 1 == static_cast<int>(pages(player)[point.page]["points"].size());
}

int spiritFor(int index) { return 10 + 5 * index; }
int luckFor(int index) { return 5 + 2 * index; }
int mansionOf(int index) { return 301 + index % 3; }  // attack, defence or troops

int lit(Visitor& player, const Json& hero) {
  return player.role()["stars"].value(hero["heroID"].dump(), 0);
}

std::string tellMap(Visitor& player, const Json&) {
  Json maps = Json::array();
  int page = 0;
  for (const Json& form : pages(player)) {
    Json all = Json::array();
    for (const Json& star : form["points"]) {
      const Point point{page, static_cast<int>(all.size())};
      all.push_back({{"id", point.id()},
                     {"name", star["name"]},
                     {"icon", page + 1},
                     {"pointX", star["at"][0]},
                     {"pointY", star["at"][1]},
                     {"hasSkill", isLast(player, point) ? 1 : 0}});
    }
    ++page;
    maps.push_back({{"id", page}, {"name", form["name"]}, {"icon", page}, {"pointInfos", all}});
  }
  player.say("GC_HERO_STAR_PANEL", {{"mapInfos", maps}});
  return {};
}

// The last point that is done and the next one; both are the same at the end of the map.
std::pair<int, int> progress(const Visitor& player, int done) {
  const auto all = points(player);
  const int last = done > 0 ? all[static_cast<std::size_t>(done) - 1].id() : 0;
  return {last,
          done < static_cast<int>(all.size()) ? all[static_cast<std::size_t>(done)].id() : last};
}

// The last of each page brings a skill, each other one a share of his own strength.
Json skillsOf(Visitor& player, const Json& hero) {
  Json ids = Json::array();
  const auto all = points(player);
  for (int i = 0; i < lit(player, hero); ++i) {
    if (isLast(player, all[i])) ids.push_back(all[i].page + 1);
  }
  return ids;
}

Json mansionsOf(Visitor& player, const Json& hero) {
  Json ids = Json::array();
  const auto all = points(player);
  for (int i = 0; i < lit(player, hero); ++i) {
    if (!isLast(player, all[i])) ids.push_back(mansionOf(i));
  }
  return ids;
}

std::string tellHero(Visitor& player, const Json& asked) {
  const Json* hero = player.hero("heroID", asked["heroTemplateId"]);
  if (!hero) return NO_HERO;
  const int done = lit(player, *hero);
  std::string skills;
  for (const Json& page : skillsOf(player, *hero)) {
    skills += (skills.empty() ? "" : " ") +
              pages(player)[page.get<std::size_t>() - 1]["skill"].get<std::string>();
  }
  const auto [last, next] = progress(player, done);
  player.say(
      "GC_HERO_STAR_MAP_RATE",
      {{"mapId", 1}, {"currActPointId", last}, {"nextActPointId", next}, {"skills", skills}});
  return {};
}

State stateOf(Visitor& player, const Json& hero, const Point& point, int index) {
  const int done = lit(player, hero);
  if (index < done) return Lit;
  if (hero["level"] < pages(player)[point.page]["level"]) return Locked;
  return index == done ? Next : Behind;
}

int indexOf(const std::vector<Point>& all, const Json& id) {
  const auto found = std::ranges::find_if(all, [&](const Point& each) { return each.id() == id; });
  return found == all.end() ? -1 : static_cast<int>(found - all.begin());
}

std::string tellPoint(Visitor& player, const Json& asked) {
  const Json* hero = player.hero("heroID", asked["heroTemplateId"]);
  const auto all = points(player);
  const int index = indexOf(all, asked["starPointId"]);
  if (!hero || index < 0) return hero ? NO_STAR : NO_HERO;
  const Point& point = all[index];
  const int mansion = mansionOf(index);
  const Json& page = pages(player)[point.page];
  player.say(
      "GC_REQUEST_STAR_INFO",
      {{"starName", page["points"][point.place]["name"]},
       {"costHeroSpirit", spiritFor(index)},
       {"costStarLuck", luckFor(index)},
       {"attrs", {{{"key", mansion}, {"mainValue", effectText(player.realm, MANSIONS, mansion)}}}},
       {"starSkillName",
        isLast(player, point) ? effectText(player.realm, SKILLS, point.page + 1) : ""},
       {"starPointState", static_cast<int>(stateOf(player, *hero, point, index))}});
  return {};
}

std::string light(Visitor& player, const Json& asked) {
  Json* hero = player.hero("heroID", asked["heroTemplateId"]);
  const auto all = points(player);
  const int index = indexOf(all, asked["starPointId"]);
  if (!hero || index < 0) return hero ? NO_STAR : NO_HERO;
  if (stateOf(player, *hero, all[index], index) != Next)
    return "[此星尚不能点亮|This star can't be lit yet]";
  const std::string lacking =
      player.pay({{spiritFor(index), TYPE_HERO_SPIRIT}, {luckFor(index), TYPE_XINGYUN}});
  if (!lacking.empty()) return lacking;
  player.role()["stars"][(*hero)["heroID"].dump()] = index + 1;
  strengthenHeroes(player);
  player.say("GC_ACTIVATE_STAR_SUCC");
  return {};
}

std::pair<int, int> refund(int done) {
  std::pair<int, int> paid;
  for (int i = 0; i < done; ++i) paid.first += spiritFor(i), paid.second += luckFor(i);
  return paid;
}

std::string tellRefund(Visitor& player, const Json& asked) {
  const Json* hero = player.hero("heroID", asked["heroTemplateId"]);
  if (!hero) return NO_HERO;
  const auto [spirit, luck] = refund(lit(player, *hero));
  player.say("GC_GET_STAR_MAP_COST", {{"backHeroSpirit", spirit}, {"backStarLuck", luck}});
  return {};
}

std::string clear(Visitor& player, const Json& asked) {
  Json* hero = player.hero("heroID", asked["heroTemplateId"]);
  if (!hero) return NO_HERO;
  const int done = lit(player, *hero);
  player.role()["stars"].erase((*hero)["heroID"].dump());
  strengthenHeroes(player);
  const auto [spirit, luck] = refund(done);
  player.gain(TYPE_HERO_SPIRIT, spirit);
  player.gain(TYPE_XINGYUN, luck);
  return tellHero(player, asked);
}

std::string exchange(Visitor& player, Json& one, Json& other) {
  const int ones = lit(player, one), others = lit(player, other);
  Json& stars = player.role()["stars"];
  stars[one["heroID"].dump()] = others;
  stars[other["heroID"].dump()] = ones;
  strengthenHeroes(player);
  return {};
}

std::string tellChallenge(Visitor& player, const Json&) {
  const auto [last, next] = progress(player, player.role()["starWins"]);
  Json rewards = Json::array();
  int index = 0;
  for (const Point& point : points(player)) {
    rewards.push_back({{"id", point.id()},
                       {"pointBonusList",
                        {{{"bonusType", TYPE_XINGYUN}, {"bonusValue", 2 * luckFor(index++)}}}}});
  }
  player.say("GC_HERO_STAR_PERSONAL",
             {{"finishedPoint", last}, {"nextPoint", next}, {"pointBonusInfos", rewards}});
  return {};
}

std::string challenge(Visitor& player, const Json&) {
  const int done = player.role()["starWins"];
  if (done >= static_cast<int>(points(player).size())) return "[诸星皆已战胜|You beat them all]";
  const int level = FIRST_LEVEL + done;
  return fight(player,
               {{"type", BattleType::BATTLE_TYPE_JIANGXING},
                {"level", level},
                {"worth", WORTH},
                {"brings", amounts({{TYPE_XINGYUN, 2 * luckFor(done)},
                                    {TYPE_CHARACTER_EXP, experienceAt(level)}})},
                {"of", done}},
               "star");
}

const HeroEffects EFFECTS{{SKILLS, skillsOf}, {MANSIONS, mansionsOf}};
const Exchanges EXCHANGES{{Exchanges::STARS, exchange}};
const Requests REQUESTS{
    {"CG_HERO_STAR_PANEL", tellMap},          {"CG_HERO_STAR_MAP_RATE", tellHero},
    {"CG_REQUEST_STAR_INFO", tellPoint},      {"CG_ACTIVATE_STAR", light},
    {"CG_GET_STAR_MAP_COST", tellRefund},     {"CG_CLEAR_STAR_MAP", clear},
    {"CG_HERO_STAR_PERSONAL", tellChallenge}, {"CG_HERO_STAR_CHALLENGE", challenge}};
const BattleEnds ENDS{{"star", [](Visitor& player, bool isWon, const Json& of) {
                         if (!isWon || player.role()["starWins"] != of) return;
                         player.role()["starWins"] = of.get<int>() + 1;
                         player.report("star won");
                         tellChallenge(player, {});  // who has left the battle may wait there
                       }}};

}  // namespace
