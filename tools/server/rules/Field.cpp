#include "Field.h"

#include <algorithm>

#include "../Guarded.h"
#include "../Realm.h"
#include "Areas.h"
#include "Effects.h"
#include "Everybody.h"
#include "Goods.h"
#include "Heroes.h"
#include "Letters.h"
#include "Levels.h"
#include "Markup.h"
#include "Merits.h"
#include "Parade.h"
#include "Roster.h"
#include "World.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"

using namespace BattleType;

namespace {

constexpr auto CHOICE = 8s, READING = 20s, PATIENCE = 60s;
constexpr const char *ROUND = "battle", *FOLLOWED = "battle followed";
constexpr int OVERWHELMING = 10000000;
constexpr int NAMELESS = 99;  // a type of battle that has no text of its own

Json& running(Realm& realm) { return realm.state["battles"]["running"]; }

void goOn(Realm& realm, const Json& id) {
  if (Json* battle = runningBattle(realm, id)) Field(realm, *battle).goOn();
}

// What everybody has left is played out without them, for the sake of all who see it from outside.
void playOut(Realm& realm, const Json& id) {
  Json* battle = runningBattle(realm, id);
  if (!battle) return;
  Field field(realm, *battle);
  field.isFollowed() ? realm.timers().start(FOLLOWED, PATIENCE, id) : field.playAll();
}

const RealmEnds ENDS{{ROUND, goOn}, {FOLLOWED, playOut}};

void add(Json& to, int amount) { to = to.get<int>() + amount; }

constexpr int KILLS_TO_LEARN = 20;  // for each point of a hero's experience

// Nobody dies in an exercise, nor does anybody learn, but it is won all the same.
void honour(Visitor& player, const Json& battle, bool isWon) {
  constexpr int DUELS[] = {BATTLE_TYPE_SINGLE, BATTLE_TYPE_ARENA, BATTLE_TYPE_CROSSARENA,
                           BATTLE_TYPE_SUPREME};
  const Json& form = battle["form"];
  const int side = battle["commanders"][player.id().get<std::string>()]["side"];
  std::vector<Json*> heroes;
  for (const auto& [id, kills] : battle["kills"].items()) {
    Json* hero = player.hero("heroUUID", id);
    if (!hero) continue;
    heroes.push_back(hero);
    if (kills.is_null() || form.value("isExercise", false)) continue;
    const WorldType world = worldOf(form);
    const bool isForCity = form.value("isForCity", false);
    writeDown(player,
              killsOf(form["countries"][1 - side], isForCity && world == WorldType::Home, kills),
              {hero}, world);
    if (isForCity) countOnDuty(player, *hero, kills, world);
    teachHero(player, *hero, kills.get<int>() / KILLS_TO_LEARN);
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

Json* runningBattle(Realm& realm, const Json& id) {
  Json& all = running(realm);
  const auto found = all.find(id.dump());
  return found == all.end() ? nullptr : &*found;
}

Json* shownBattle(Visitor& player) {
  return runningBattle(player.realm, player.role()["battles"]["shown"]);
}

Json* ledBattle(Visitor& player, const std::function<bool(const Json& battle)>& isMeant) {
  const std::string id = player.id();
  for (Json& battle : running(player.realm)) {
    if (battle["commanders"].contains(id) && isMeant(battle)) return &battle;
  }
  return nullptr;
}

// An exercise takes only his copy: he may fight elsewhere as well, and is sought there first.
Json* battleOf(Visitor& player, const Json& heroUUID, std::optional<WorldType> world) {
  const std::string id = player.id(), hero = heroUUID;
  const auto find = [&](bool isExercise) {
    return ledBattle(player, [&](const Json& battle) {
      const Json& form = battle["form"];
      return form.value("isExercise", false) == isExercise && (!world || worldOf(form) == *world) &&
             battle["commanders"][id]["heroes"].contains(hero);
    });
  };
  Json* real = find(false);
  return real ? real : find(true);
}

std::string whyNotLead(Visitor& player) {
  Json* battle = shownBattle(player);
  if (!battle || Field(player, *battle).isDecided()) return "[战斗已结束|The battle is over]";
  const Json own = (*battle)["commanders"].value(player.id().get<std::string>(), Json::object());
  return own.value("heroes", Json()).empty() ? "[您只在此观战|You only look on here]" : "";
}

Field::Field(Realm& realm, Json& battle)
    : realm_(realm),
      battle_(&battle),
      form_(battle["form"]),
      fight_(battle["fight"].get<Fight>()),
      side_(form_.value("defends", false) ? LOCATION_DEFANCE : LOCATION_ATTRACK) {}

Field::Field(Visitor& player, Json& battle) : Field(player.realm, battle) {
  side_ = sideOf(player);
}

Field::~Field() {
  if (battle_) (*battle_)["fight"] = fight_;
}

Json& Field::open(Realm& realm, const Json& form, const std::string& over) {
  Json& last = realm.state["battles"]["last"];
  add(last, 1);
  const Json id = last;
  Fight fight;
  fight.first = form.value("first", -1);
  fight.seed = form.value("seed", static_cast<unsigned>(realm.chance()));
  realm.timers().start(FOLLOWED, PATIENCE, id);
  return running(realm)[id.dump()] = {
             {"id", id},
             {"form", form},
             {"over", over},
             {"fight", fight},
             {"last", 8000000},
             {"commanders", Json::object()},
             {"lost", {0, 0}},
             {"kills", Json::object()},
             {"records", Json::object()},
             {"heroes", Json::object()},
         };
}

void Field::begin(Visitor& player, const Json& asked, const std::string& over, const Json& heroes) {
  Json form = asked;
  const int own = form.value("defends", false) ? LOCATION_DEFANCE : LOCATION_ATTRACK,
            country = player.number(ROLEBASE_COUNTRY);
  if (!form.contains("countries")) {
    form["countries"] = {country, country};
    form["countries"][1 - own] = form.value("country", country);
  }
  if (form.contains("rival")) form.erase("lord"), form.erase("enemies");  // each has the other's
  Field field(player.realm, open(player.realm, form, over));
  if (form.value("isSure", false)) field.fight_.spared = own;
  field.command(player, own, form.value("brings", Json::object()));
  for (const Json& uuid : heroes) field.take(player, *player.hero("heroUUID", uuid));
  field.lineUp(own, form.value("friends", Json::array()), form.value("ally", "[盟友|An ally]"));
  if (form.contains("rival")) field.bringRival(1 - own);
  if (field.fight_.sides[1 - own].empty())
    field.lineUp(1 - own, asked.value("enemies", Json::array()),
                 asked.value("lord", "[敌军|Enemy]"));
  if (!form.value("isUnseen", false)) field.show(player);
  field.ask();
}

// As he has lined up, whether he is here or not.
void Field::bringRival(int side) {
  const Json& id = form_["rival"];
  const Json heroes = heroesOf(realm_, id);
  somebody(realm_, id, [&](Visitor& rival) {
    Json brings = form_.value("brings", Json::object());
    const int level = rival.number(ROLEBASE_LEVEL);
    brings.update(amounts({{CapitalType::TYPE_CHARACTER_EXP, experienceAt(level)}}));
    command(rival, side, brings);
    for (const Json& hero : heroes) take(rival, *rival.hero("heroUUID", hero["heroUUID"]));
  });
}

void Field::wait(Visitor::Time time) { realm_.timers().start(ROUND, time, (*battle_)["id"]); }

int Field::sideOf(Visitor& player) const {
  const Json& commanders = (*battle_)["commanders"];
  const auto own = commanders.find(player.id().get<std::string>());
  return own == commanders.end() ? side_ : (*own)["side"].get<int>();
}

std::string Field::lordOf(const std::string& hero) const {
  for (const auto& [role, commander] : (*battle_)["commanders"].items()) {
    if (commander["heroes"].contains(hero)) return role;
  }
  return {};
}

// What the computer's troops do is to the credit of a player who is alone with them.
std::string Field::creditFor(int side, const Troop& troop) const {
  const std::string lord = lordOf(troop.id);
  if (!lord.empty()) return lord;
  std::vector<std::string> all;
  for (const auto& [role, commander] : (*battle_)["commanders"].items()) {
    if (commander["side"] == side) all.push_back(role);
  }
  return all.size() == 1 ? all[0] : "";
}

bool Field::isAsked(int side) const {
  Visitor* lord = realm_.player(lordOf(fight_.sides[side].front().id));
  return lord && lord->role()["battles"]["shown"] == (*battle_)["id"];
}

bool Field::isFollowed() const {
  for (const auto& [role, commander] : (*battle_)["commanders"].items()) {
    if (realm_.player(role)) return true;
  }
  return !watchers().empty();
}

void Field::ask() {
  battle_->update({{"isChoosing", true}, {"chosen", {nullptr, nullptr}}});
  const Visitor::Time time = tellWords() ? READING : CHOICE;
  tellChoice(time);
  wait(isAsked(0) || isAsked(1) ? time : 2s);
}

// Once everybody has chosen who is asked, nobody is waited for.
void Field::choose(Visitor& player, const Json& hero, Choice choice) {
  if (!battle_->value("isChoosing", false) || player.id() != lordOf(hero)) return;
  const int side = sideOf(player);
  const Troop& front = fight_.sides[side].front();
  const bool isSkill = choice.type == ACTION_TYPE_FUNCTION && front.skills > 0;
  const bool isTactic = choice.type == ACTION_TYPE_SKILL && choice.id >= 1 && choice.id <= 3;
  if (hero != front.id || !(isSkill || isTactic)) return;
  Json& chosen = (*battle_)["chosen"];
  chosen[side] = isSkill ? SKILL : choice;
  if (!chosen[1 - side].is_null() || !isAsked(1 - side)) play();
}

void Field::goOn() {
  if (isDecided()) return finish();
  battle_->value("isChoosing", false) ? play() : ask();
}

void Field::playAll() {
  while (battle_) isDecided() ? finish() : play();
}

void Field::decide(int winner) {
  auto& losers = fight_.sides[1 - winner];
  while (losers.size() > 1) leave(losers.back().id);
  if (!isDecided()) {
    Troop& victor = fight_.sides[winner].front();
    victor.attack = victor.skillAttack = victor.defence = victor.skillDefence = OVERWHELMING;
    fight_.spared = winner;
  }
  playAll();
}

// On Auto a player's advisor commands, also while nobody looks.
std::optional<Choice> Field::advised(int side) const {
  const Troop &own = fight_.sides[side].front(), &enemy = fight_.sides[1 - side].front();
  bool isAuto = false;
  if (!isAsked(side))
    somebody(realm_, lordOf(own.id),
             [&](Visitor& lord) { isAuto = lord.number(ROLEBASE_AUTO_BATTLE) != 0; });
  if (!isAuto) return {};
  if (own.skills > 0) return SKILL;
  return enemy.plan.type == ACTION_TYPE_SKILL ? std::optional(tacticAgainst(enemy.plan.id))
                                              : std::nullopt;
}

void Field::play() {
  const Json chosen = std::exchange((*battle_)["chosen"], Json({nullptr, nullptr}));
  const std::array advice{advised(0), advised(1)};  // by what the enemies show now
  Choices choices;
  for (const int side : {0, 1}) {
    choices[side] = advice[side].value_or(fight_.decide(side));
    if (!chosen[side].is_null()) choices[side] = chosen[side];
  }
  (*battle_)["isChoosing"] = false;

  const auto before = fight_.sides;
  tell(fight_.play(choices), before);
}

void Field::parade(const Json& rounds) {
  for (const Json& round : rounds) {
    const auto before = fight_.sides;
    if (!isDecided()) tell(playWritten(fight_, round), before);
  }
  if (isDecided()) finish();
}

// What the last round brings is told when it has been seen.
void Field::tell(const Json& actions, const Sides& before) {
  say("GC_BATTLE_RESULT", {{"battleResults", actions}});
  count(actions, before);
  wait(Fight::lasts(actions));
  if (isDecided()) return;
  for (const int side : {0, 1}) plunder(side, before);
  for (const int side : {0, 1}) advance(side);
  tellCounts();
  if (form_.value("isOpen", false)) comeAndGo();
}

// Notes what everybody has lost and done.
void Field::count(const Json& actions, const Sides& before) {
  Json& commanders = (*battle_)["commanders"];
  int lost[2]{};
  for (const int side : {0, 1}) {
    const std::string victor = creditFor(1 - side, before[1 - side].front());
    for (const Troop& troop : before[side]) {
      const Troop* now = find(troop.id);
      const int loss = troop.left - (now ? now->left : 0);
      const std::string lord = creditFor(side, troop);
      add((*battle_)["lost"][side], loss);
      lost[side] += loss;
      for (const std::string& role : {lord, victor}) {
        if (!role.empty()) add(commanders[role]["lost"][side], loss);
      }
    }
  }
  const auto credit = [&](const std::string& hero, int men) {
    Json& kills = (*battle_)["kills"][hero];
    kills = (kills.is_null() ? 0 : kills.get<int>()) + men;
  };
  for (const Json& action : actions) {
    const Json& actor = action["attackHero"][0];
    for (const Json& target : action["defenseHeros"]) {
      if (target["location"] == actor["location"]) continue;
      credit(actor["heroId"], target["hp"]);
      lost[target["location"].get<std::size_t>()] -= target["hp"].get<int>();
    }
  }
  // Whom the ground or his own blow has felled has fallen to who stands before him.
  for (const int side : {0, 1}) credit(before[1 - side].front().id, lost[side]);
  for (auto& [role, commander] : commanders.items()) {
    for (auto& [id, left] : commander["heroes"].items()) {
      const Troop* troop = find(id);
      const bool falls = !troop && left > 0;
      left = troop ? menOf(*troop) : 0;
      if (falls) tellFallen(role, id);
    }
  }
}

// Until the battle ends he stays there, but nobody sends him from a siege into a duel or elsewhere
// any more: the client takes those whom the list calls by a war. This one is just fighting there.
void Field::tellFallen(const std::string& role, const std::string& hero) const {
  if (form_.value("isExercise", false)) return;
  Json fallen = {{"hp", 0}};
  if (form_.value("isForCity", false)) fallen["battleType"] = NAMELESS;
  somebody(realm_, role, [&](Visitor& player) {
    if (Json* own = player.hero("heroUUID", hero)) player.setHero(*own, fallen, worldOf(form_));
  });
}

// Pays for each enemy who fell.
void Field::plunder(int side, const Sides& before) {
  const std::size_t fallen = before[1 - side].size() - fight_.sides[1 - side].size();
  const std::size_t spoils = form_.value("spoils", 0) * fallen;
  const std::string role = creditFor(side, before[side].front());
  if (spoils == 0 || role.empty()) return;
  const Json bonuses = Json::array({{{"bonusType", CapitalType::TYPE_SILVER},
                                     {"bonusValue", spoils},
                                     {"extraInfo", {{"name", "[缴获|Spoils ]"}}}}});
  somebody(realm_, role, [&](Visitor& player) {
    if (player.role()["battles"]["shown"] == (*battle_)["id"])
      player.say("GC_BATTLE_ROUND_REWARD", {{"bonuses", bonuses}});
    player.gain(bonuses);
  });
  Troop& victor = fight_.sides[side].front();
  if (fight_.below(3) != 0 || !isLed(victor.id)) return;
  ++victor.skills;
  say("GC_BATTLE_HERO_AMEND", {{"heroId", victor.id}, {"amendType", 1}, {"value", victor.skills}});
}

// It is over for all at once. Whatever goes wrong for one of them costs only himself.
void Field::finish() {
  const Json battle = *battle_;
  const auto watched = watchers();
  for (const char* timer : {ROUND, FOLLOWED}) realm_.timers().stop(timer, battle["id"]);
  battle_ = nullptr;
  running(realm_).erase(battle["id"].dump());

  const Json& commanders = battle["commanders"];
  for (const auto& [role, commander] : commanders.items()) {
    somebody(realm_, role, [&, &own = commander](Visitor& player) {
      guarded([&] { conclude(player, battle, own); });
    });
  }
  for (Visitor* guest : watched) {
    if (commanders.contains(guest->id().get<std::string>())) continue;
    guest->role()["battles"]["shown"] = 0;
    tellEnd(*guest, battle, {{"side", side_}, {"lost", battle["lost"]}}, Json::object());
  }
  if (const auto* over = SharedEnds::find(battle["over"]))
    (*over)(realm_, fight_.winner(), battle);
}

void Field::conclude(Visitor& player, const Json& battle, const Json& commander) {
  const int side = commander["side"];
  const bool isWon = fight_.winner() == side;
  Json& shown = player.role()["battles"]["shown"];
  const bool isShown = shown == battle["id"];
  const bool watched = isShown && player.isPlaying;  // or he has closed the game meanwhile
  if (isShown) shown = 0;
  const Json& heroes = commander["heroes"];
  for (const auto& [hero, men] : heroes.items()) release(player, hero, men);
  // Or he has only looked on. Who went out to a duel has fought, however that ended.
  const bool hasLed = !heroes.empty() || commander.value("hasDueled", false);
  Json brings = hasLed ? commander["brings"] : Json::object();
  int experience = amountOf(CapitalType::TYPE_CHARACTER_EXP, brings);
  if (!isWon) brings.clear(), experience /= 3;
  if (experience > 0)
    brings.update(amounts({{CapitalType::TYPE_CHARACTER_EXP, learnedBy(player, experience)}}));
  const int silver = amountOf(CapitalType::TYPE_SILVER, brings);
  if (watched) tellEnd(player, battle, commander, brings);
  if (!watched && silver > 0)
    inform(player, "[战利品：银币+|Spoils: silver +]" + amountText(silver));
  const bool tellsItself = form_["type"] == BATTLE_TYPE_SINGLE || form_.value("isForCity", false);
  if (!watched && !isWon && hasLed && !tellsItself &&
      amountOf(CapitalType::TYPE_SILVER, commander["brings"]) > 0)
    informOnce(player, "[您的武将战败了！|Your heroes have lost their battle!]");
  player.gain(rewardsOf(realm_, brings));
  honour(player, battle, isWon && hasLed);
  if (hasLed) {
    player.report(isWon ? "battle won" : "battle lost",
                  {{"type", form_["type"]},
                   {"kills", commander["lost"][1 - side]},
                   {"losses", commander["lost"][side]},
                   {"country", countryOf(1 - side)},
                   {"lord", form_.contains("rival") ? enemyOf(side, battle["commanders"])
                                                    : form_.value("lord", Json(""))},
                   {"enemies", enemiesOf(side, battle["records"])}});
  }
  Json of = form_.value("of", Json());
  if (form_["type"] == BATTLE_TYPE_SINGLE && !isWon)  // an enemy comes back as he is now
    of["enemy"]["hp"] = fight_.sides[1 - side].front().left;
  if (const auto* over = BattleEnds::find(battle["over"])) (*over)(player, isWon, of);
}
