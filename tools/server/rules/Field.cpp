#include "Field.h"

#include <algorithm>
#include <numeric>

#include "../Realm.h"
#include "Areas.h"
#include "Effects.h"
#include "Everybody.h"
#include "Goods.h"
#include "Heroes.h"
#include "Merits.h"
#include "Parade.h"
#include "Roster.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"

using namespace BattleType;

namespace {

constexpr auto CHOICE = 8s, PATIENCE = 60s;
constexpr const char* LEFT = "battle left";
constexpr int OVERWHELMING = 10000000;

Json& running(Visitor& player) { return player.role()["battles"]["running"]; }

// Whose player has left is played out without him, for the sake of all who see it from outside.
void playOut(Realm& realm, const Json& of) {
  somebody(realm, of["role"], [&](Visitor& player) {
    const std::string id = of["battle"].dump();
    if (!running(player).contains(id)) return;
    if (player.isPlaying) return realm.timers().start(LEFT, PATIENCE, of);
    Field(player, running(player)[id]).playAll();
  });
}

const RealmEnds ENDS{{LEFT, playOut}};

int soldiers(const std::vector<Troop>& side) {
  return std::accumulate(side.begin(), side.end(), 0,
                         [](int sum, const Troop& troop) { return sum + troop.left; });
}

// Nobody dies in an exercise, but it is won all the same.
void honour(Visitor& player, const Json& battle, bool isWon) {
  constexpr int DUELS[] = {BATTLE_TYPE_SINGLE, BATTLE_TYPE_ARENA, BATTLE_TYPE_CROSS,
                           BATTLE_TYPE_CROSSARENA, BATTLE_TYPE_SUPREME};
  const Json& form = battle["form"];
  std::vector<Json*> heroes;
  for (const auto& [id, kills] : battle["kills"].items()) {
    Json* hero = player.hero("heroUUID", id);
    if (!hero) continue;
    heroes.push_back(hero);
    if (!kills.is_null() && !form.value("isExercise", false))
      writeDown(player, {.kills = kills}, {hero}, worldOf(form));
  }
  if (isWon && std::ranges::count(DUELS, form["type"].get<int>()) > 0)
    writeDown(player, {.duels = 1}, heroes, worldOf(form));
}

// With what he has bought for his city and won by his rage.
int learnedBy(Visitor& player, int experience) {
  return raised(player, "experience",
                experience * incomeRate(areaOf(player, EXPERIENCE)["mode"]) / 100);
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

std::string whyNotLead(Visitor& player) {
  const Json* battle = shownBattle(player);
  const bool isGuest = !player.role()["battles"].value("guest", Json()).is_null();
  if (battle ? (*battle)["own"].empty() : isGuest) return "[您只在此观战|You only look on here]";
  return battle ? "" : "[战斗已结束|The battle is over]";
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
  fight.first = form.value("first", -1);
  fight.seed = form.value("seed", static_cast<unsigned>(player.realm.chance()));
  battle = {
      {"id", id},
      {"form", form},
      {"over", over},
      {"fight", fight},
      {"last", 8000000},
      {"own", Json::object()},
      {"lost", {0, 0}},
      {"kills", Json::object()},
      {"records", Json::object()},
      {"heroes", Json::object()},
  };
  Field field(player, battle);
  const int own = field.side();
  if (form.value("isSure", false)) field.fight_.spared = own;
  for (const Json& uuid : heroes) field.take(*player.hero("heroUUID", uuid));
  const auto line = [&](int side, const char* list, const std::string& lord, int role) {
    for (const Json& each : form.value(list, Json::array()))
      field.fight_.sides[side].push_back(
          field.enlist(side, opponentOf(player.realm, each, form), lord, role));
  };
  line(own, "friends", form.value("ally", "[盟友|An ally]"), HERO_TYPE_NPC);
  // They follow the player's first heroes, so that his others are free for orders.
  constexpr std::size_t FIRST = 2;
  if (auto& troops = field.fight_.sides[own]; heroes.size() > FIRST)
    std::rotate(troops.begin() + FIRST, troops.begin() + heroes.size(), troops.end());
  line(1 - own, "enemies", form.value("lord", "[敌军|Enemy]"), HERO_TYPE_NPC);
  player.realm.timers().start(LEFT, PATIENCE, {{"role", player.id()}, {"battle", id}});
  if (!form.value("isUnseen", false)) field.show();
  field.ask();
}

bool Field::isShown() const { return player_.role()["battles"]["shown"] == (*battle_)["id"]; }

void Field::wait(Visitor::Time time) { player_.timers().start("battle", time, (*battle_)["id"]); }

void Field::ask() {
  (*battle_)["isChoosing"] = true;
  tellChoice(CHOICE);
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

void Field::decide(int winner) {
  auto& losers = fight_.sides[1 - winner];
  while (losers.size() > 1) leave(losers.back().id);
  Troop& victor = fight_.sides[winner].front();
  victor.attack = victor.skillAttack = OVERWHELMING;
  fight_.spared = winner;
  playAll();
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
  for (const int side : {0, 1}) advance(side);
  tellCounts();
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

void Field::finish() {
  const Json battle = *battle_;
  const bool wasShown = isShown(), isWon = fight_.winner() == side();
  const std::vector<Visitor*> watched = guests();
  player_.timers().stop("battle", battle["id"]);
  battle_ = nullptr;
  running(player_).erase(battle["id"].dump());
  if (wasShown) player_.role()["battles"]["shown"] = 0;

  for (const auto& [hero, left] : battle["own"].items()) release(hero, left);
  const bool hasLed = !battle["own"].empty();  // or he has only looked on
  Json brings = hasLed ? form_.value("brings", Json::object()) : Json::object();
  int experience = amountOf(CapitalType::TYPE_CHARACTER_EXP, brings);
  if (!isWon) brings.clear(), experience /= 3;
  if (experience > 0)
    brings.update(amounts({{CapitalType::TYPE_CHARACTER_EXP, learnedBy(player_, experience)}}));
  if (wasShown) tellEnd(player_, battle, brings);
  for (Visitor* guest : watched) {
    guest->role()["battles"]["guest"] = nullptr;
    tellEnd(*guest, battle, Json::object());
  }
  player_.gain(rewardsOf(player_.realm, brings));
  if (hasLed) {
    honour(player_, battle, isWon);
    player_.report(isWon ? "battle won" : "battle lost",
                   {{"type", form_["type"]},
                    {"kills", battle["lost"][1 - side()]},
                    {"losses", battle["lost"][side()]},
                    {"country", countryOf(1 - side())},
                    {"lord", form_.value("lord", "")},
                    {"enemies", form_.value("enemies", Json::array())}});
  }
  Json of = form_.value("of", Json());
  if (form_["type"] == BATTLE_TYPE_SINGLE && !isWon)  // an enemy comes back as he is now
    of["enemy"]["hp"] = fight_.sides[1 - side()].front().left;
  if (const auto* over = BattleEnds::find(battle["over"])) (*over)(player_, isWon, of);
}
