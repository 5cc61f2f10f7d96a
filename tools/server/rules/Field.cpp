#include "Field.h"

#include <algorithm>
#include <numeric>

#include "../Realm.h"
#include "Goods.h"
#include "Parade.h"
#include "Roster.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"

using namespace BattleType;

namespace {

constexpr auto CHOICE = 8s;
constexpr int MOST_TROOPS = 21, FREE_LOAN = 5024, GENERALS = 500000;

Json& running(Visitor& player) { return player.role()["battles"]["running"]; }

WorldType worldOf(const Json& form) {
  return form.value("isCross", false) ? WorldType::Cross : WorldType::Home;
}

// A hero has troops and a state of his own in the world between servers.
Json in(const Json& hero, const Json& form) {
  Json there = hero;
  if (worldOf(form) == WorldType::Cross) {
    there.update({{"hp", hero["hpMax"]}, {"heroState", SOLDIER_STATE_IDLE}});
    there.update(hero.value("cross", Json::object()));
  }
  if (form.value("isExercise", false)) there["hp"] = hero["hpMax"];
  return there;
}

int soldiers(const std::vector<Troop>& side) {
  return std::accumulate(side.begin(), side.end(), 0,
                         [](int sum, const Troop& troop) { return sum + troop.left; });
}

}  // namespace

Json* shownBattle(Visitor& player) {
  const std::string id = player.role()["battles"]["shown"].dump();
  return running(player).contains(id) ? &running(player)[id] : nullptr;
}

Json* battleOf(Visitor& player, const Json& heroUUID) {
  for (auto& [id, battle] : running(player).items()) {
    if (battle["own"].contains(heroUUID.get<std::string>())) return &battle;
  }
  return nullptr;
}

bool canFight(const Json& hero, const Json& form) {
  if (form.value("isExercise", false)) return true;
  if (hero.value("isWaiting", 0) == 1) return false;
  const Json there = in(hero, form);
  const int state = there["heroState"], hp = there["hp"];
  return (state & (SOLDIER_STATE_BATTLE | SOLDIER_STATE_SLAVE)) == 0 && hp * 10 > there["hpMax"];
}

int landTacticOf(const Json& hero, int terrain) {
  const auto fits = [terrain](int icon) {
    constexpr std::pair<int, int> GROUNDS[] = {{1004, 1}, {1004, 5}, {1005, 2}, {1006, 3},
                                               {1007, 4}, {1007, 6}, {1008, 4}, {1008, 6}};
    return std::ranges::find(GROUNDS, std::pair(icon, terrain)) != std::end(GROUNDS);
  };
  for (const Json& tactic : hero["tacticInfos"]) {
    if (fits(tactic["icon"])) return tactic["icon"];
  }
  return 0;
}

Json opponentOf(const Realm& realm, int id, const Json& form) {
  Json hero = heroOf(realm, id, form.value("level", 1));
  for (const char* key : {"atk", "defence", "hpMax", "hp"})
    hero[key] = hero[key].get<int>() * form.value("strength", 100) / 100;
  return hero;
}

Field::Field(Visitor& player, Json& battle)
    : player_(player),
      battle_(&battle),
      form_(battle["form"]),
      fight_(battle["fight"].get<Fight>()) {}

Field::~Field() {
  if (battle_) (*battle_)["fight"] = fight_;
}

void Field::begin(Visitor& player, const Json& form, const std::string& over, const Json& heroes) {
  const int id = player.role()["battles"]["last"].get<int>() + 1;
  player.role()["battles"]["last"] = id;
  Json& battle = running(player)[std::to_string(id)];
  Fight fight;
  fight.seed = form.value("seed", static_cast<unsigned>(player.realm.clock.now().count()));
  battle = {{"id", id},
            {"form", form},
            {"over", over},
            {"fight", fight},
            {"last", 8000000},
            {"own", Json::object()},
            {"lost", {0, 0}},
            {"kills", Json::object()},
            {"records", Json::object()},
            {"leads", Json::object()}};
  Field field(player, battle);
  const int own = field.side();
  if (form.value("isSure", false)) field.fight_.spared = own;
  const std::string name = player.role()["character"]["name"];
  for (const Json& uuid : heroes) {
    Json* hero = player.hero("heroUUID", uuid);
    Troop troop = field.enlist(own, in(*hero, form), name, HERO_TYPE_HERO);
    battle["own"][uuid.get<std::string>()] = troop.left;
    field.fight_.sides[own].push_back(std::move(troop));
    if (form.value("isExercise", false)) continue;
    player.setHero(*hero, {{"heroState", SOLDIER_STATE_BATTLE}, {"battleType", form["type"]}},
                   worldOf(form));
  }
  const auto line = [&](int side, const char* list, const std::string& lord, int role) {
    for (const Json& each : form.value(list, Json::array()))
      field.fight_.sides[side].push_back(
          field.enlist(side, opponentOf(player.realm, each, form), lord, role));
  };
  line(own, "friends", "[盟友|An ally]", HERO_TYPE_NPC);
  line(1 - own, "enemies", form.value("lord", "[敌军|Enemy]"), HERO_TYPE_NPC);
  field.show();
  field.ask();
}

Troop Field::enlist(int side, const Json& hero, const std::string& lord, int role) {
  const Json& table = player_.realm.script.table("battles");
  const bool isOwn = role == HERO_TYPE_HERO;
  const int last = (*battle_)["last"].get<int>() + 1;
  (*battle_)["last"] = last;
  const Json& known = player_.realm.script.table("heroes")["heroes"][hero["heroID"].dump()];
  Troop troop{.id = isOwn ? hero["heroUUID"].get<std::string>() : std::to_string(last),
              .most = hero["hpMax"],
              .left = std::max(1, hero["hp"].get<int>()),
              .attack = hero["atk"],
              .defence = hero["defence"],
              .kind = std::clamp(hero["soldierType"].get<int>(), 1, 4),
              .effect = known["effect"],
              .skills = hero["quality"] >= 3 ? 1 : 0,
              .landTactic = landTacticOf(hero, form_["terrain"])};
  if (isOwn && hero["quality"] >= 5) troop.skills = 2;
  // Who is led by a player of his own keeps his plans to himself.
  if (!isOwn && !form_.contains("lord"))
    troop.plan = troop.skills > 0 && fight_.below(3) == 0 ? SKILL : fight_.anyTactic();
  const Json country = isOwn || role == HERO_TYPE_PHANTOM || side == this->side()
                           ? Json(player_.number("405"))
                           : table["countries"][form_["type"].get<int>() % 3];
  // The great ones ride before their men.
  if (hero["quality"] == 6)
    (*battle_)["leads"][troop.id] = {{"topSoldierModel", GENERALS + country.get<int>()}};
  Json tactics = Json::array();
  if (troop.landTactic != 0) tactics.push_back({{"icon", troop.landTactic}});
  (*battle_)["records"][troop.id] = {{"heroUUID", troop.id},
                                     {"name", lord},
                                     {"heroName", hero["name"]},
                                     {"heroHairIcon", hero["headIconID"]},
                                     {"soldierIcon", troop.kind * 100000 + country.get<int>()},
                                     {"hpMax", troop.most},
                                     {"quality", hero["quality"]},
                                     {"country", country},
                                     {"level", hero["level"]},
                                     {"location", side},
                                     {"roleType", role},
                                     {"skillName", hero["skillName"]},
                                     {"skillEffectId", table["skills"][troop.effect - 1]},
                                     {"tacticInfos", tactics}};
  return troop;
}

Json Field::recordOf(int side, std::size_t place) const {
  const Troop& troop = fight_.sides[side][place];
  Json record = (*battle_)["records"][troop.id];
  record.update({{"hp", troop.left},
                 {"skill", troop.skills},
                 {"heroState", place == 0 ? BATTLE_STATE_FIGHT : BATTLE_STATE_WAIT}});
  return record;
}

Json Field::soldiersOf(int side, std::size_t from) const {
  Json list = Json::array();
  const auto& troops = fight_.sides[side];
  for (std::size_t place = from; place < troops.size(); ++place) {
    const Troop& troop = troops[place];
    list.push_back({{"heroUUID", troop.id},
                    {"soldierMaxHp", troop.most},
                    {"soldierHp", troop.left},
                    {"actionType", troop.plan.type},
                    {"attackId", troop.plan.id},
                    {"extraInfo", (*battle_)["leads"].value(troop.id, Json())}});
  }
  return list;
}

Json Field::tips(const Troop& troop, int side) const {
  Json icons = Json::array();
  if (troop.landTactic != 0 && !fight_.hasBrokenGround(side)) icons.push_back(1);
  if (troop.left * 2 < troop.most) icons.push_back(6);
  if (troop.kind == 4) icons.push_back(51);
  Json tips = Json::array();
  const Json& texts = player_.realm.script.table("battles")["tips"];
  for (const Json& icon : icons) tips.push_back({{"icon", icon}, {"desc", texts[icon.dump()]}});
  return tips;
}

bool Field::isShown() const { return player_.role()["battles"]["shown"] == (*battle_)["id"]; }

bool Field::isLed(const Troop& troop) const { return (*battle_)["own"].contains(troop.id); }

void Field::say(const std::string& message, const Json& fields) const {
  if (isShown()) player_.say(message, fields);
}

const Troop* Field::find(const Json& hero) const {
  for (const auto& side : fight_.sides) {
    const auto found = std::ranges::find(side, hero.get<std::string>(), &Troop::id);
    if (found != side.end()) return &*found;
  }
  return nullptr;
}

void Field::show() {
  player_.role()["battles"]["shown"] = (*battle_)["id"];
  Json lines[2]{Json::array(), Json::array()};
  for (const int side : {0, 1}) {
    for (std::size_t place = 0; place < fight_.sides[side].size(); ++place)
      lines[side].push_back(recordOf(side, place));
  }
  Json grounds = Json::object();  // first the count on the defenders' ground
  for (const int side : {0, 1}) {
    const Ground& ground = fight_.grounds[side];
    if (ground.type == 0) continue;
    Json& counts = grounds[std::to_string(ground.type)];
    if (counts.is_null()) counts = {0, 0};
    counts[1 - side] = ground.count;
  }
  player_.say("GC_ENTER_BATTLEFIELD",
              {{"battleType", form_["type"]},
               {"mapId", form_["map"]},
               {"ownerBattle", player_.role()["character"]["roleUUID"]},
               {"awaitAttackHeros", lines[0]},
               {"awaitDefenseHeros", lines[1]},
               {"cityInfo", {{"name", form_["title"]}, {"terrain", form_["terrain"]}}},
               {"extraInfo",
                {{"cross", form_.value("isCross", false) ? 1 : 0},
                 {"groundCountInfos", grounds},
                 {"freeItemId", FREE_LOAN}}}});
  for (const int side : {0, 1})
    player_.say("GC_ON_BATTLE", {{"location", side}, {"joinSoldiers", soldiersOf(side)}});
  for (const int side : {0, 1}) {
    for (const Troop& troop : fight_.sides[side]) {
      const Json tips = this->tips(troop, side);
      if (!tips.empty())
        player_.say("GC_HEROBATTLE_TIPS", {{"heroUUID", troop.id}, {"tips", tips}});
    }
  }
  if (!form_.value("isOpen", false)) return;
  player_.say("GC_ASSIST_INFO", {{"location", side()},
                                 {"phantomGlod", 10 * (1 + battle_->value("phantoms", 0))},
                                 {"singleGlod", 200},
                                 {"singleCd", player_.timers().left("lure")}});
  tellCounts();
  if (form_["type"] != BATTLE_TYPE_CROSS) player_.say("GC_SHOW_BLOC_BUTTON", {{"blocId", 1}});
}

void Field::tellCounts() const {
  for (const int side : {0, 1})
    say("GC_BATTLEFIELD_QUANTITY", {{"location", side}, {"quantity", fight_.sides[side].size()}});
}

void Field::wait(Visitor::Time time) { player_.timers().start("battle", time, (*battle_)["id"]); }

void Field::ask() {
  (*battle_)["isChoosing"] = true;
  for (const auto& side : fight_.sides)
    say("GC_START_TIMER",
        {{"heroUUID", side.front().id}, {"startTimer", std::chrono::milliseconds(CHOICE).count()}});
  const bool isAsked = isShown() && isLed(fight_.sides[side()].front());
  wait(isAsked ? Visitor::Time(CHOICE) : 2s);
}

void Field::choose(const Json& hero, Choice choice) {
  const Troop& front = fight_.sides[side()].front();
  const bool isSkill = choice.type == ACTION_TYPE_FUNCTION && front.skills > 0;
  const bool isTactic = choice.type == ACTION_TYPE_SKILL && choice.id >= 1 && choice.id <= 3;
  if (!battle_->value("isChoosing", false) || hero != front.id || !(isSkill || isTactic)) return;
  (*battle_)["chosen"] = isSkill ? SKILL : choice;
  play();
}

void Field::goOn() { battle_->value("isChoosing", false) ? play() : ask(); }

void Field::playAll() {
  while (battle_) play();
}

void Field::play() {
  Choices choices;
  for (const int side : {0, 1}) choices[side] = fight_.decide(side);
  if (battle_->contains("chosen")) choices[side()] = (*battle_)["chosen"];
  battle_->erase("chosen");
  (*battle_)["isChoosing"] = false;

  const auto before = fight_.sides;
  tell(fight_.play(choices), before);
}

void Field::parade(const Json& rounds) {
  for (const Json& round : rounds) {
    const auto before = fight_.sides;
    if (battle_) tell(playWritten(fight_, round), before);
  }
}

void Field::tell(const Json& actions, const Sides& before) {
  say("GC_BATTLE_RESULT", {{"battleResults", actions}});
  count(actions, before);
  if (fight_.isOver()) return finish();
  if (form_.value("isOpen", false)) comeAndGo();
  wait(Fight::lasts(actions));
}

// Notes what everybody has lost and done, and pays for each enemy who fell.
void Field::count(const Json& actions, const Sides& before) {
  for (const int side : {0, 1}) {
    Json& lost = (*battle_)["lost"][side];
    lost = lost.get<int>() + soldiers(before[side]) - soldiers(fight_.sides[side]);
  }
  for (const Json& action : actions) {
    const Json& actor = action["attackHero"][0];
    Json& kills = (*battle_)["kills"][actor["heroId"].get<std::string>()];
    for (const Json& target : action["defenseHeros"]) {
      if (target["location"] != actor["location"])
        kills = (kills.is_null() ? 0 : kills.get<int>()) + target["hp"].get<int>();
    }
  }
  for (auto& [id, left] : (*battle_)["own"].items()) {
    const Troop* troop = find(id);
    left = troop ? troop->left : 0;
  }
  const std::size_t fallen = before[1 - side()].size() - fight_.sides[1 - side()].size();
  const std::size_t spoils = form_.value("spoils", 0) * fallen;
  if (spoils == 0 || fight_.isOver()) return;
  const Json bonuses = Json::array({{{"bonusType", CapitalType::TYPE_SILVER},
                                     {"bonusValue", spoils},
                                     {"extraInfo", {{"name", "[缴获|Spoils ]"}}}}});
  say("GC_BATTLE_ROUND_REWARD", {{"bonuses", bonuses}});
  player_.gain(bonuses);
  Troop& victor = fight_.sides[side()].front();
  if (fight_.below(3) != 0 || !isLed(victor)) return;
  ++victor.skills;
  say("GC_BATTLE_HERO_AMEND", {{"heroId", victor.id}, {"amendType", 1}, {"value", victor.skills}});
}

void Field::comeAndGo() {
  const int chance = fight_.below(100), side = chance % 2;
  const auto& helpers = player_.realm.script.table("battles")["helpers"];
  if (chance < 10 && fight_.sides[side].size() < MOST_TROOPS) {
    const int id = helpers[fight_.below(static_cast<int>(helpers.size()))];
    join(side, opponentOf(player_.realm, id, form_), "[援军|Reinforcement]");
  } else if (chance > 94 && fight_.sides[side].size() > 3 && !isLed(fight_.sides[side].back())) {
    leave(fight_.sides[side].back().id);
  }
}

void Field::join(int side, const Json& hero, const std::string& lord, bool isPhantom) {
  auto& troops = fight_.sides[side];
  troops.push_back(enlist(side, hero, lord, isPhantom ? HERO_TYPE_PHANTOM : HERO_TYPE_NPC));
  const std::size_t place = troops.size() - 1;
  say("GC_JOIN_WAITQUEUE",
      {{"location", side}, {"awaitHeros", Json::array({recordOf(side, place)})}});
  say("GC_ON_BATTLE", {{"location", side}, {"joinSoldiers", soldiersOf(side, place)}});
  tellCounts();
}

void Field::release(const std::string& hero, int left, Json changes) {
  Json* own = player_.hero("heroUUID", hero);
  if (!own || form_.value("isExercise", false)) return;
  changes.update({{"hp", left}, {"heroState", SOLDIER_STATE_IDLE}, {"battleType", 0}});
  player_.setHero(*own, changes, worldOf(form_));
}

std::string Field::leave(const Json& hero, const Json& changes) {
  for (const int side : {0, 1}) {
    auto& troops = fight_.sides[side];
    const auto found = std::ranges::find(troops, hero.get<std::string>(), &Troop::id);
    if (found == troops.end()) continue;
    if (found == troops.begin()) return "[交战中的武将无法离开|He stands in front and can't leave]";
    const int left = found->left;
    troops.erase(found);
    say("GC_REMOVE_WAITQUEUE", {{"location", side}, {"heroUUID", hero}});
    if ((*battle_)["own"].erase(hero.get<std::string>()) > 0)
      release(hero.get<std::string>(), left, changes);
    tellCounts();
    return {};
  }
  return "[该武将不在战场|He isn't in this battle]";
}

void Field::lure() {
  const int side = 1 - this->side();
  auto& troops = fight_.sides[side];
  std::ranges::rotate(troops, troops.begin() + 1);
  const std::size_t place = troops.size() - 1;
  say("GC_REMOVE_WAITQUEUE", {{"location", side}, {"heroUUID", troops.back().id}});
  say("GC_JOIN_WAITQUEUE",
      {{"location", side}, {"awaitHeros", Json::array({recordOf(side, place)})}});
  say("GC_ON_BATTLE", {{"location", side}, {"joinSoldiers", soldiersOf(side, place)}});
  if (battle_->value("isChoosing", false)) ask();
}

void Field::finish() {
  const Json battle = *battle_;
  const bool wasShown = isShown(), isWon = fight_.winner() == side();
  const Json id = battle["id"];
  player_.timers().stop("battle", id);
  battle_ = nullptr;
  running(player_).erase(id.dump());
  if (wasShown) player_.role()["battles"]["shown"] = 0;

  for (const auto& [hero, left] : battle["own"].items()) release(hero, left, Json::object());
  Json brings = form_.value("brings", Json::object());
  if (!isWon) brings = {{"20", brings.value("20", 0) / 3}};
  const Json rewards = rewardsOf(player_.realm, brings);
  Json bonuses = Json::array(), items = Json::array();
  for (const Json& reward : rewards) {
    const Json goods = reward.value("extraInfo", Json::object());
    if (goods.contains("templateId")) {
      items.push_back(goodsOf(player_.realm, goods["templateId"], reward["bonusValue"]));
    } else if (reward["bonusType"] != CapitalType::TYPE_SILVER &&
               reward["bonusType"] != CapitalType::TYPE_CHARACTER_EXP) {
      bonuses.push_back(reward);
    }
  }
  int most = 0;
  for (const auto& [uuid, kills] : battle["kills"].items()) {
    if (battle["own"].contains(uuid)) most = std::max(most, kills.is_null() ? 0 : kills.get<int>());
  }
  if (wasShown)
    player_.say("GC_BATTLE_FINISH_REWARD", {{"win", fight_.winner()},
                                            {"exp", brings.value("20", 0)},
                                            {"silver", brings.value("3", 0)},
                                            {"bonuses", bonuses},
                                            {"highKill", most},
                                            {"enemyLossTotalHp", battle["lost"][1 - side()]},
                                            {"friendFossTotalHp", battle["lost"][side()]},
                                            {"enemyName", form_.value("lord", form_["title"])},
                                            {"items", items},
                                            {"extraInfo", form_.value("endInfo", Json())}});
  player_.gain(rewards);
  player_.report(isWon ? "battle won" : "battle lost", {{"type", form_["type"]}});
  const auto* over = BattleEnds::find(battle["over"]);
  if (over) (*over)(player_, isWon, form_.value("of", Json()));
}
