// Legions: heroes of several players under one founder, for a while.
#include <algorithm>
#include <set>

#include "Effects.h"
#include "Roster.h"
#include "World.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr const char* LEGIONS = "legions";
constexpr int PRICE = 50, STEP = 20, SIZE = 20;
constexpr auto LASTS = 7200s, SOON = 2s;
const std::string GONE = "[军团已解散|That legion is gone]";

Json& blocs(Realm& realm) {
  Json& all = realm.state["blocs"];
  if (all.is_null()) all = realm.script.table("blocs");
  return all;
}

Json* find(Realm& realm, const Json& id) {
  for (Json& bloc : blocs(realm)) {
    if (bloc["blocId"] == id) return &bloc;
  }
  return nullptr;
}

const Json& idOf(Visitor& player) { return player.role()["character"]["roleUUID"]; }

Json* ownBloc(Visitor& player) {
  for (Json& bloc : blocs(player.realm)) {
    if (bloc["creatorUUID"] == idOf(player)) return &bloc;
  }
  return nullptr;
}

Json told(Realm& realm, const Json& bloc) {
  Json info = bloc;
  info.erase("members");
  info.erase("came");
  info["curHeroSize"] = bloc["members"].size();
  if (const int left = realm.timers().left("legion", bloc["blocId"])) info["leftTime"] = left;
  return info;
}

int newId(Realm& realm) {
  constexpr int FIRST = 1000;
  Json& last = realm.state["lastBloc"];
  return last = last.is_null() ? FIRST : last.get<int>() + 1;
}

void tell(Realm& realm, const Json& bloc, int operate = 2) {
  realm.announce("GC_UPDATE_BLOC", {{"bloc", told(realm, bloc)}, {"operate", operate}});
}

std::string tellPanel(Visitor& player, const Json&) {
  player.say("GC_RESPONSE_PANEL",
             {{"gold", PRICE},
              {"desc", "[集结诸将，共赴国战。|Gather heroes and march to war together.]"},
              {"freeCreateAmount", player.role().value("legions", 0) == 0 ? 1 : 0},
              {"open", 1}});
  return {};
}

std::string tellAll(Visitor& player, const Json&) {
  Json list = Json::array();
  for (const Json& bloc : blocs(player.realm)) list.push_back(told(player.realm, bloc));
  player.say("GC_ALL_BLOC", {{"blocs", list}});
  return {};
}

bool isFree(const Json& hero) {
  using namespace BattleType;
  constexpr int BUSY =
      SOLDIER_STATE_BLOC | SOLDIER_STATE_SLAVE | SOLDIER_STATE_AUTO_ATK | SOLDIER_STATE_AUTO_DEF;
  const int state = hero["heroState"];
  return hero["isWaiting"] == 0 && (state & BUSY) == 0 &&
         (state & (SOLDIER_STATE_IDLE | SOLDIER_STATE_RECRUIT)) != 0;
}

void setServes(Visitor& player, Json& hero, bool serves) {
  constexpr int MARK = BattleType::SOLDIER_STATE_BLOC;
  const int state = hero["heroState"];
  player.setHero(hero, {{"heroState", serves ? state | MARK : state & ~MARK}});
}

void addTroops(Json& bloc, const Json& member, int sign = 1) {
  bloc["totalHp"] = bloc["totalHp"].get<int>() + sign * member.value("hpMax", 0);
  bloc["curHp"] = bloc["curHp"].get<int>() + sign * member.value("hp", 0);
}

void enlist(Visitor& player, Json& bloc, Json& hero) {
  const Json member = {{"heroUUID", hero["heroUUID"]},
                       {"heroLevel", hero["level"]},
                       {"playerName", player.role()["character"]["name"]},
                       {"heroName", hero["name"]},
                       {"owner", idOf(player)},
                       {"hp", hero["hp"]},
                       {"hpMax", hero["hpMax"]}};
  bloc["members"].push_back(member);
  addTroops(bloc, member);
  setServes(player, hero, true);
  player.gain(CapitalType::TYPE_FOOD, bloc["rewardFood"]);
}

// The founder's first free hero leads it.
std::string create(Visitor& player, const Json&) {
  if (ownBloc(player)) return "[您已有军团|You lead a legion already]";
  if (player.role().value("legions", 0) > 0 && !player.role().value("paidLegion", false))
    return "[创建军团需要金币|Another legion costs gold]";
  player.role()["paidLegion"] = false;
  player.role()["legions"] = player.role().value("legions", 0) + 1;
  const Json& character = player.role()["character"];
  const int id = newId(player.realm);
  Json bloc = {{"blocId", id},
               {"name", character["name"]},
               {"totalHp", 0},
               {"curHp", 0},
               {"maxHeroSize", SIZE},
               {"creatorUUID", idOf(player)},
               {"creatorImage", character["icon"]},
               {"creatorLevel", player.number(ROLEBASE_LEVEL)},
               {"rewardFood", 500},
               {"rewardExp", 200},
               {"leftTime", std::chrono::seconds(LASTS).count()},
               {"members", Json::array()}};
  Json& heroes = player.role()["heroes"];
  const auto leader = std::find_if(heroes.begin(), heroes.end(), isFree);
  if (leader != heroes.end()) enlist(player, bloc, *leader);
  blocs(player.realm).push_back(bloc);
  player.realm.timers().start("legion", LASTS, id);
  player.realm.timers().start("recruit", SOON, id);
  tell(player.realm, bloc, 1);
  return {};
}

// Heroes of other players come one after the other, those who serve in the first legion elsewhere.
void recruit(Realm& realm, const Json& id) {
  constexpr std::size_t MOST = 6;
  Json* bloc = find(realm, id);
  const Json& others = realm.script.table("blocs")[0]["members"];
  if (!bloc || (*bloc)["members"].size() >= std::min(MOST, others.size())) return;
  const int came = bloc->value("came", 0);
  Json hero = others[static_cast<std::size_t>(came) % others.size()];
  hero.update(
      {{"heroUUID", std::to_string(id.get<int>() * 1000 + came)}, {"hp", 3000}, {"hpMax", 4000}});
  (*bloc)["members"].push_back(hero);
  (*bloc)["came"] = came + 1;
  addTroops(*bloc, hero);
  realm.timers().start("recruit", SOON, id);
  tell(realm, *bloc);
}

// Unless his player is away.
void tellHero(Realm& realm, const Json& member,
              const std::function<void(Visitor& owner, Json& hero)>& change) {
  Visitor* owner = member.contains("owner") ? realm.player("roleUUID", member["owner"]) : nullptr;
  Json* hero = owner ? owner->hero("heroUUID", member["heroUUID"]) : nullptr;
  if (hero) change(*owner, *hero);
}

void sendHome(Realm& realm, const Json& member) {
  tellHero(realm, member, [](Visitor& owner, Json& hero) { setServes(owner, hero, false); });
}

// Those of earlier days could have the same number, and only one of them an end.
void tellApart(Realm& realm) {
  std::set<Json> known;
  for (Json& bloc : blocs(realm)) {
    if (known.insert(bloc["blocId"]).second) continue;
    bloc["blocId"] = newId(realm);
    realm.timers().start("legion", LASTS, bloc["blocId"]);
  }
}

// Whose legion ended while he was away has heroes to call home.
void callHome(Visitor& player, const std::string&, const Json&) {
  tellApart(player.realm);
  const auto serves = [&player](const Json& hero) {
    return std::ranges::any_of(blocs(player.realm), [&](const Json& bloc) {
      return std::ranges::any_of(bloc["members"], [&](const Json& member) {
        return member["heroUUID"] == hero["heroUUID"] &&
               member.value("owner", Json()) == idOf(player);
      });
    });
  };
  for (Json& hero : player.role()["heroes"]) {
    const bool isMarked = hero["heroState"].get<int>() & BattleType::SOLDIER_STATE_BLOC;
    if (isMarked && !serves(hero)) setServes(player, hero, false);
  }
}

void disband(Realm& realm, const Json& id) {
  Json& all = blocs(realm);
  const auto found =
      std::ranges::find_if(all, [&](const Json& bloc) { return bloc["blocId"] == id; });
  if (found == all.end()) return;
  const Json members = (*found)["members"];
  all.erase(found);
  for (const Json& member : members) sendHome(realm, member);
  realm.announce("GC_DISMISS_BLOC", {{"blocId", id}});
}

std::string join(Visitor& player, const Json& asked) {
  Json* bloc = find(player.realm, asked["blocId"]);
  if (!bloc) return GONE;
  if (static_cast<int>((*bloc)["members"].size() + asked["heroIds"].size()) > SIZE)
    return "[军团已满|That legion is full]";
  for (const Json& uuid : asked["heroIds"]) {
    Json* hero = player.hero("heroUUID", uuid);
    if (hero && isFree(*hero)) enlist(player, *bloc, *hero);
  }
  tell(player.realm, *bloc);
  return {};
}

// Out of the first of the legions in which there is somebody like that.
std::string dismiss(Realm& realm,
                    const std::function<bool(const Json& bloc, const Json& member)>& isMeant) {
  for (Json& bloc : blocs(realm)) {
    Json& members = bloc["members"];
    const auto found =
        std::ranges::find_if(members, [&](const Json& member) { return isMeant(bloc, member); });
    if (found == members.end()) continue;
    const Json member = *found;
    members.erase(found);
    addTroops(bloc, member, -1);
    sendHome(realm, member);
    tell(realm, bloc);
    return {};
  }
  return "[他不在军团中|He is in no legion]";
}

std::string quit(Visitor& player, const Json& asked) {
  return dismiss(player.realm, [&](const Json&, const Json& member) {
    return member["heroUUID"] == asked["heroId"] && member.value("owner", Json()) == idOf(player);
  });
}

std::string kick(Visitor& player, const Json& asked) {
  return dismiss(player.realm, [&](const Json& bloc, const Json& member) {
    return member["heroUUID"] == asked["heroId"] && bloc["creatorUUID"] == idOf(player);
  });
}

std::string tellMembers(Visitor& player, const Json& asked) {
  const Json* bloc = find(player.realm, asked["blocId"]);
  if (!bloc) return GONE;
  player.say("GC_BLOC_MEMBERS", {{"members", (*bloc)["members"]}});
  return {};
}

std::string tellDetail(Visitor& player, const Json&) {
  Json* bloc = ownBloc(player);
  if (!bloc) return GONE;
  const bool isInspired = bloc->value("inspired", false), isFull = bloc->value("refilled", false);
  player.say(
      "GC_DETAIL_BLOC",
      {{"detail",
        {{"startGold", 0},
         {"addHp", isFull ? 1 : 0},
         {"addHpGold", STEP},
         {"inspire", isInspired ? 1 : 0},
         {"inspireGold", STEP},
         {"inspireDesc", isInspired ? effectText(player.realm, LEGIONS, 1) : "[普通|Normal]"},
         {"bloc", told(player.realm, *bloc)}}},
       {"recommend", 1}});
  return {};
}

std::string improve(Visitor& player, const char* what) {
  Json* bloc = ownBloc(player);
  if (!bloc) return GONE;
  if (!player.role().value(std::string("paid ") + what, false)) return "[需要金币|That costs gold]";
  player.role()[std::string("paid ") + what] = false;
  (*bloc)[what] = true;
  if (std::string("refilled") == what) (*bloc)["curHp"] = (*bloc)["totalHp"];
  return tellDetail(player, {});
}

std::string march(Visitor& player, const Json&) {
  Json* bloc = ownBloc(player);
  if (!bloc) return GONE;
  if ((*bloc)["members"].empty()) return "[军团中尚无武将|Nobody has joined yet]";
  const Json id = (*bloc)["blocId"];
  player.realm.announce("GC_EXPEDITION_BATTLE", {{"blocId", id}});
  player.gain(CapitalType::TYPE_CHARACTER_EXP, (*bloc)["rewardExp"]);
  for (const Json& member : (*bloc)["members"]) {
    tellHero(player.realm, member,
             [&](Visitor& owner, Json& hero) { teachHero(owner, hero, (*bloc)["rewardExp"]); });
  }
  player.realm.timers().start("legion", 10s, id);
  return {};
}

// Of an inspired one, wherever they fight.
Json spiritOf(Visitor& player, const Json& hero) {
  for (const Json& bloc : blocs(player.realm)) {
    if (!bloc.value("inspired", false)) continue;
    for (const Json& member : bloc["members"]) {
      if (member["heroUUID"] == hero["heroUUID"] && member.value("owner", Json()) == idOf(player))
        return Json::array({1});
    }
  }
  return Json::array();
}

const HeroEffects EFFECTS{{LEGIONS, spiritOf}};
const Requests REQUESTS{
    {"CG_REQUEST_PANEL", tellPanel},
    {"CG_REQUEST_BLOC", tellAll},
    {"CG_CREATE_BLOC", create},
    {"CG_DISMISS_BLOC",
     [](Visitor& player, const Json& asked) {
       const Json* bloc = ownBloc(player);
       if (!bloc || (*bloc)["blocId"] != asked["blocId"]) return GONE;
       disband(player.realm, asked["blocId"]);
       return std::string();
     }},
    {"CG_JOIN_BLOC", join},
    {"CG_QUIT_BLOC", quit},
    {"CG_KICK_HERO", kick},
    {"CG_BLOC_MEMBERS", tellMembers},
    {"CG_DETAIL_BLOC", tellDetail},
    {"CG_REQUEST_INSPIRE",
     [](Visitor& player, const Json&) { return improve(player, "inspired"); }},
    {"CG_REQUEST_ADDHP", [](Visitor& player, const Json&) { return improve(player, "refilled"); }},
    {"CG_EXPEDITION_BATTLE", march}};

PaidAction::Act remembers(const char* what) {
  return [what](Visitor& player, const Json&) {
    player.role()[what] = true;
    return std::string();
  };
}

const PaidActions PAID{{ConsumeType::BLOC_CREATE, {PRICE, remembers("paidLegion")}},
                       {ConsumeType::BLOC_INSPIRE, {STEP, remembers("paid inspired")}},
                       {ConsumeType::BLOC_ADD, {STEP, remembers("paid refilled")}}};

const RealmEnds ENDS{{"legion", disband}, {"recruit", recruit}};
const Deeds DEEDS{{"login", callHome}};

}  // namespace
