// Legions: heroes of several players under one founder, for a while.
#include <algorithm>

#include "World.h"
#include "game/constant/BattleType.h"
#include "game/constant/ConsumeType.h"

namespace {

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

Json told(const Json& bloc) {
  Json info = bloc;
  info.erase("members");
  info.erase("came");
  info["curHeroSize"] = bloc["members"].size();
  return info;
}

void tell(Realm& realm, const Json& bloc, int operate = 2) {
  realm.announce("GC_UPDATE_BLOC", {{"bloc", told(bloc)}, {"operate", operate}});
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
  for (const Json& bloc : blocs(player.realm)) list.push_back(told(bloc));
  player.say("GC_ALL_BLOC", {{"blocs", list}});
  return {};
}

std::string create(Visitor& player, const Json&) {
  if (ownBloc(player)) return "[您已有军团|You lead a legion already]";
  if (player.role().value("legions", 0) > 0 && !player.role().value("paidLegion", false))
    return "[创建军团需要金币|Another legion costs gold]";
  player.role()["paidLegion"] = false;
  player.role()["legions"] = player.role().value("legions", 0) + 1;
  const Json& character = player.role()["character"];
  const int id = 100 + player.role()["legions"].get<int>() * 10 + player.number(COUNTRY);
  Json bloc = {{"blocId", id},
               {"name", character["name"]},
               {"totalHp", 0},
               {"curHp", 0},
               {"maxHeroSize", SIZE},
               {"creatorUUID", idOf(player)},
               {"creatorImage", character["icon"]},
               {"creatorLevel", player.number("404")},
               {"rewardFood", 500},
               {"rewardExp", 200},
               {"leftTime", std::chrono::seconds(LASTS).count()},
               {"members", Json::array()}};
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
  hero["heroUUID"] = std::to_string(id.get<int>() * 1000 + came);
  (*bloc)["members"].push_back(hero);
  (*bloc)["came"] = came + 1;
  (*bloc)["totalHp"] = (*bloc)["totalHp"].get<int>() + 4000;
  (*bloc)["curHp"] = (*bloc)["curHp"].get<int>() + 3000;
  realm.timers().start("recruit", SOON, id);
  tell(realm, *bloc);
}

void sendHome(Visitor& player, const Json& uuid) {
  if (Json* hero = player.hero("heroUUID", uuid)) {
    player.setHero(*hero,
                   {{"heroState", hero->value("heroState", 4) & ~BattleType::SOLDIER_STATE_BLOC}});
  }
}

void disband(Realm& realm, const Json& id) {
  Json* bloc = find(realm, id);
  if (!bloc) return;
  const Json members = (*bloc)["members"];
  Json& all = blocs(realm);
  all.erase(std::find_if(all.begin(), all.end(), [&](const Json& b) { return b["blocId"] == id; }));
  for (Visitor* player : realm.players()) {
    if (!player->isPlaying) continue;
    for (const Json& member : members) sendHome(*player, member["heroUUID"]);
  }
  realm.announce("GC_DISMISS_BLOC", {{"blocId", id}});
}

std::string join(Visitor& player, const Json& asked) {
  Json* bloc = find(player.realm, asked["blocId"]);
  if (!bloc) return GONE;
  if (static_cast<int>((*bloc)["members"].size() + asked["heroIds"].size()) > SIZE)
    return "[军团已满|That legion is full]";
  for (const Json& uuid : asked["heroIds"]) {
    Json* hero = player.hero("heroUUID", uuid);
    if (!hero || (hero->value("heroState", 4) & BattleType::SOLDIER_STATE_BLOC)) continue;
    (*bloc)["members"].push_back({{"heroUUID", uuid},
                                  {"heroLevel", (*hero)["level"]},
                                  {"playerName", player.role()["character"]["name"]},
                                  {"heroName", (*hero)["name"]}});
    player.setHero(*hero,
                   {{"heroState", hero->value("heroState", 4) | BattleType::SOLDIER_STATE_BLOC}});
    player.gain(7, (*bloc)["rewardFood"]);
  }
  tell(player.realm, *bloc);
  return {};
}

// Of whichever legion he is in.
std::string leave(Visitor& player, const Json& uuid) {
  for (Json& bloc : blocs(player.realm)) {
    Json& members = bloc["members"];
    const auto his = std::find_if(members.begin(), members.end(),
                                  [&](const Json& member) { return member["heroUUID"] == uuid; });
    if (his == members.end()) continue;
    members.erase(his);
    sendHome(player, uuid);
    tell(player.realm, bloc);
    return {};
  }
  return "[他不在军团中|He is in no legion]";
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
         {"inspireDesc", isInspired ? "[高昂（伤害+10%）|High (+10% damage)]" : "[普通|Normal]"},
         {"bloc", told(*bloc)}}},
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
  player.gain(20, (*bloc)["rewardExp"]);
  player.realm.timers().start("legion", 10s, id);
  return {};
}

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
    {"CG_QUIT_BLOC",
     [](Visitor& player, const Json& asked) { return leave(player, asked["heroId"]); }},
    {"CG_KICK_HERO",
     [](Visitor& player, const Json& asked) { return leave(player, asked["heroId"]); }},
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

}  // namespace
