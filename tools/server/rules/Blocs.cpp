// Legions: heroes of several players under one founder. They gather, set out once, and are paid as
// they come home.
#include "Blocs.h"

#include <algorithm>

#include "Court.h"
#include "Days.h"
#include "Effects.h"
#include "Everybody.h"
#include "Field.h"
#include "Heroes.h"
#include "Items.h"
#include "Letters.h"
#include "Markup.h"
#include "Names.h"
#include "Roster.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr const char *LEGIONS = "legions", *LEGION = "legion", *RECRUIT = "recruit";
constexpr int PRICE = 50, STEP = 20, SIZE = 20, CHARTER = 5025;
constexpr int GRAIN = 500, EXPERIENCE = 200;  // for each hero who comes home
constexpr auto LASTS = 7200s, OTHERS_GATHER = 600s, MARCHES = 300s, SOON = 2s;
const std::string LEADS = "[您已有军团|You lead a legion already]";
const std::string GONE = "[军团已出征或解散|That legion has set out or disbanded]";

int newId(Realm& realm) {
  constexpr int FIRST = 1000;
  Json& last = realm.state["lastBloc"];
  return last = last.is_null() ? FIRST : last.get<int>() + 1;
}

Json memberOf(const Realm& realm, const Json& id, int hero, int level, const Json& player) {
  const Json known = heroOf(realm, hero, level);
  return {{"heroUUID", id},
          {"heroID", hero},
          {"heroLevel", level},
          {"playerName", player},
          {"heroName", known["name"]},
          {"hp", known["hp"]},
          {"hpMax", known["hpMax"]}};
}

Json told(Realm& realm, const Json& legion) {
  int men = 0, most = 0;
  for (const Json& member : legion["members"]) {
    men += member["hp"].get<int>();
    most += member["hpMax"].get<int>();
  }
  Json info = legion;
  for (const char* own : {"members", "came", "row", "isAway", "inspired", "refilled", "way"})
    info.erase(own);
  info.update({{"curHeroSize", legion["members"].size()},
               {"maxHeroSize", SIZE},
               {"curHp", men},
               {"totalHp", most},
               {"rewardFood", GRAIN},
               {"rewardExp", EXPERIENCE},
               {"leftTime", realm.timers().left(LEGION, legion["blocId"])}});
  return info;
}

void tell(Realm& realm, const Json& legion, int operate = 2) {
  realm.announce("GC_UPDATE_BLOC", {{"bloc", told(realm, legion)}, {"operate", operate}});
}

void found(Realm& realm, Json legion, Timers::Time gathers) {
  const int id = newId(realm);
  legion.update({{"blocId", id}, {"isAway", false}});
  realm.state[LEGIONS].push_back(legion);
  realm.timers().start(LEGION, gathers, id);
  tell(realm, legion, 1);
}

// One of data/blocs.json, which gathers again whenever it has come home.
void foundOthers(Realm& realm, std::size_t row) {
  Json legion = realm.script.table("blocs")[row];
  legion.update({{"row", row}, {"members", Json::array()}});
  for (const Json& hero : legion["heroes"]) {
    const int number = static_cast<int>(100 * (row + 1) + legion["members"].size());
    legion["members"].push_back(
        memberOf(realm, std::to_string(number), hero[0], hero[1], Names(realm).lord(number)));
  }
  legion.erase("heroes");
  found(realm, legion, OTHERS_GATHER + realm.clock.unseen());
}

Json& legions(Realm& realm) {
  Json& all = realm.state[LEGIONS];
  if (all.is_null()) {
    all = Json::array();
    for (std::size_t row = 0; row < realm.script.table("blocs").size(); ++row)
      foundOthers(realm, row);
  }
  return all;
}

Json* find(Realm& realm, const std::function<bool(const Json& legion)>& isMeant) {
  Json& all = legions(realm);
  const auto found = std::ranges::find_if(all, isMeant);
  return found == all.end() ? nullptr : &*found;
}

Json* gathering(Realm& realm, const Json& id) {
  return find(realm,
              [&](const Json& one) { return one["blocId"] == id && one["isAway"] == false; });
}

Json* ownBloc(Visitor& player) {
  return find(player.realm, [&](const Json& one) {
    return one["creatorUUID"] == player.id() && one["isAway"] == false;
  });
}

Price priceOfLegion(Visitor& player, const Json&) {
  return {player.role()["freeLegions"] > 0 ? 0 : PRICE};
}

std::string tellPanel(Visitor& player, const Json&) {
  const Json& free = player.role()["freeLegions"];
  player.say("GC_RESPONSE_PANEL",
             {{"gold", priceOfLegion(player, {}).amount},
              {"desc", "[集结诸将，共赴国战。|Gather heroes and march to war together.]"},
              {"freeCreateAmount", free},
              {"open", 1},
              {"extraInfo", {{"freeItemId", CHARTER}}}});
  return {};
}

std::string tellAll(Visitor& player, const Json&) {
  Json list = Json::array();
  for (const Json& legion : legions(player.realm)) {
    if (legion["isAway"] == false) list.push_back(told(player.realm, legion));
  }
  player.say("GC_ALL_BLOC", {{"blocs", list}});
  return {};
}

bool isFree(const Json& hero) {
  using namespace BattleType;
  constexpr int BUSY = SOLDIER_STATE_BLOC | SOLDIER_STATE_SLAVE | SOLDIER_STATE_DUTY;
  const int state = hero["heroState"];
  return hero["isWaiting"] == 0 && (state & BUSY) == 0 &&
         (state & (SOLDIER_STATE_IDLE | SOLDIER_STATE_RECRUIT)) != 0;
}

void setServes(Visitor& player, Json& hero, bool serves) {
  constexpr int MARK = BattleType::SOLDIER_STATE_BLOC;
  const int state = hero["heroState"];
  player.setHero(hero, {{"heroState", serves ? state | MARK : state & ~MARK}});
}

void enlist(Visitor& player, Json& legion, Json& hero) {
  Json member = memberOf(player.realm, hero["heroUUID"], hero["heroID"], hero["level"],
                         player.role()["character"]["name"]);
  member.update({{"owner", player.id()}, {"hp", hero["hp"]}, {"hpMax", hero["hpMax"]}});
  legion["members"].push_back(member);
  setServes(player, hero, true);
}

// The first is free, and some of an official's; others cost gold or a charter.
bool isPaid(Visitor& player) {
  if (std::exchange(player.role()["paidLegion"], false) == true) return true;
  Json& free = player.role()["freeLegions"];
  if (free == 0) return payGoods(player, CHARTER);
  free = free.get<int>() - 1;
  return true;
}

// The founder's first free hero leads it.
std::string create(Visitor& player, const Json&) {
  if (ownBloc(player)) return LEADS;
  if (!isPaid(player)) return "[创建军团需要金币|Another legion costs gold]";
  const Json& character = player.role()["character"];
  Json legion = {{"name", character["name"]},
                 {"creatorUUID", player.id()},
                 {"creatorImage", character["icon"]},
                 {"creatorLevel", player.number(ROLEBASE_LEVEL)},
                 {"members", Json::array()}};
  Json& heroes = player.role()["heroes"];
  const auto leader = std::find_if(heroes.begin(), heroes.end(), isFree);
  if (leader != heroes.end()) enlist(player, legion, *leader);
  legions(player.realm);
  found(player.realm, legion, LASTS);
  player.realm.timers().start(RECRUIT, SOON, (*ownBloc(player))["blocId"]);
  return tellPanel(player, {});  // the next one costs more
}

// Heroes of other players come one after the other, about as strong as the founder.
void recruit(Realm& realm, const Json& id) {
  constexpr std::size_t MOST = 6;
  Json* legion = gathering(realm, id);
  const Json& others = realm.script.table("blocs")[0]["heroes"];
  if (!legion || (*legion)["members"].size() >= std::min(MOST, others.size())) return;
  const int came = legion->value("came", 0), level = (*legion)["creatorLevel"];
  const Json& founder = *realm.accounts.role("roleUUID", (*legion)["creatorUUID"]);
  const Json& hero = others[static_cast<std::size_t>(came) % others.size()];
  const int country = numberOf(founder, ROLEBASE_COUNTRY),
            secretary = PALACES + 1 + came % PALACES;  // no hero rises above his lord
  Json member = memberOf(realm, std::to_string(id.get<int>() * 1000 + came), hero[0],
                         std::max(1, level - came), officialIn(realm, country, secretary).name);
  member["hp"] = member["hpMax"].get<int>() * 3 / 4;  // they come from other battles
  (*legion)["members"].push_back(member);
  (*legion)["came"] = came + 1;
  realm.timers().start(RECRUIT, SOON, id);
  tell(realm, *legion);
}

// Of its player, who may be away.
void visitHero(Realm& realm, const Json& member,
               const std::function<void(Visitor& owner, Json& hero)>& visit) {
  if (!member.contains("owner")) return;
  somebody(realm, member["owner"], [&](Visitor& owner) {
    if (Json* hero = owner.hero("heroUUID", member["heroUUID"])) visit(owner, *hero);
  });
}

void dismiss(Realm& realm, const Json& member) {
  visitHero(realm, member, [](Visitor& owner, Json& hero) { setServes(owner, hero, false); });
}

void disband(Realm& realm, const Json& id) {
  Json& all = legions(realm);
  const auto found = std::ranges::find(all, id, [](const Json& one) { return one["blocId"]; });
  const Json members = (*found)["members"];
  all.erase(found);
  for (const Json& member : members) dismiss(realm, member);
  realm.announce("GC_DISMISS_BLOC", {{"blocId", id}});
}

// Nobody can join it any more.
void setOut(Realm& realm, Json& legion) {
  legion["isAway"] = true;
  realm.timers().start(LEGION, MARCHES, legion["blocId"]);
  realm.announce("GC_DISMISS_BLOC", {{"blocId", legion["blocId"]}});
}

void pay(Visitor& player, const Json& legion) {
  int heroes = 0;
  for (const Json& member : legion["members"]) {
    if (member.value("owner", Json()) != player.id()) continue;
    if (Json* hero = player.hero("heroUUID", member["heroUUID"]))
      teachHero(player, *hero, EXPERIENCE);
    ++heroes;
  }
  if (heroes == 0) return;
  player.gain(CapitalType::TYPE_FOOD, GRAIN * heroes);
  player.gain(CapitalType::TYPE_CHARACTER_EXP, EXPERIENCE);
  inform(player, "[军团凯旋：|Your heroes are back from a legion: ]" + inMarkup(legion["name"]) +
                     "[，粮食+|, grain +]" + amountText(GRAIN * heroes) + "[，经验+|, EXP +]" +
                     amountText(EXPERIENCE));
}

void goOn(Realm& realm, const Json& id) {
  Json* legion = find(realm, [&](const Json& one) { return one["blocId"] == id; });
  if (!legion) return;
  const Json known = *legion;
  if (known["isAway"] == false && known.contains("row")) return setOut(realm, *legion);
  if (known["isAway"] == true) everybody(realm, [&](Visitor& player) { pay(player, known); });
  disband(realm, id);
  if (known.contains("row")) foundOthers(realm, known["row"]);
}

std::string join(Visitor& player, const Json& asked) {
  Json* legion = gathering(player.realm, asked["blocId"]);
  if (!legion) return GONE;
  if (static_cast<int>((*legion)["members"].size() + asked["heroIds"].size()) > SIZE)
    return "[军团已满|That legion is full]";
  for (const Json& uuid : asked["heroIds"]) {
    Json* hero = player.hero("heroUUID", uuid);
    if (hero && isFree(*hero)) enlist(player, *legion, *hero);
  }
  tell(player.realm, *legion);
  return {};
}

// Out of the first of the legions in which there is somebody like that, also on its march.
std::string release(Realm& realm,
                    const std::function<bool(const Json& legion, const Json& member)>& isMeant) {
  for (Json& legion : legions(realm)) {
    Json& members = legion["members"];
    const auto found =
        std::ranges::find_if(members, [&](const Json& member) { return isMeant(legion, member); });
    if (found == members.end()) continue;
    const Json member = *found;
    members.erase(found);
    dismiss(realm, member);
    if (legion["isAway"] == false) tell(realm, legion);
    return {};
  }
  return "[他不在军团中|He is in no legion]";
}

std::string quit(Visitor& player, const Json& asked) {
  return release(player.realm, [&](const Json&, const Json& member) {
    return member["heroUUID"] == asked["heroId"] && member.value("owner", Json()) == player.id();
  });
}

std::string kick(Visitor& player, const Json& asked) {
  return release(player.realm, [&](const Json& legion, const Json& member) {
    return member["heroUUID"] == asked["heroId"] && legion["creatorUUID"] == player.id();
  });
}

std::string tellMembers(Visitor& player, const Json& asked) {
  const Json* legion = gathering(player.realm, asked["blocId"]);
  if (!legion) return GONE;
  player.say("GC_BLOC_MEMBERS", {{"members", (*legion)["members"]}});
  return {};
}

std::string tellDetail(Visitor& player, const Json&) {
  Json* legion = ownBloc(player);
  if (!legion) return GONE;
  const bool isInspired = legion->value("inspired", false),
             isFull = legion->value("refilled", false);
  player.say(
      "GC_DETAIL_BLOC",
      {{"detail",
        {{"startGold", 0},
         {"addHp", isFull ? 1 : 0},
         {"addHpGold", STEP},
         {"inspire", isInspired ? 1 : 0},
         {"inspireGold", STEP},
         {"inspireDesc", isInspired ? effectText(player.realm, LEGIONS, 1) : "[普通|Normal]"},
         {"bloc", told(player.realm, *legion)}}},
       {"recommend", 1}});
  return {};
}

std::string improve(Visitor& player, const char* what) {
  Json* legion = ownBloc(player);
  if (!legion) return GONE;
  if (!player.role().value(std::string("paid ") + what, false)) return "[需要金币|That costs gold]";
  player.role()[std::string("paid ") + what] = false;
  (*legion)[what] = true;
  if (std::string("refilled") == what) {
    for (Json& member : (*legion)["members"]) {
      member["hp"] = member["hpMax"];
      visitHero(player.realm, member, [](Visitor& owner, Json& hero) { fillRanks(owner, hero); });
    }
  }
  return tellDetail(player, {});
}

// What strengthens all who march in it: its morale, and whether it strikes or holds its ground.
Json spiritIn(const Json& legion) {
  Json ids = Json::array();
  if (legion.value("inspired", false)) ids.push_back(1);
  if (legion.contains("way")) ids.push_back(legion["way"]);
  return ids;
}

// The player leads his own ones there, all others fight beside them, unless their own lord has led
// them there already.
void send(Visitor& player, Field& field, const Json& legion, const Json& member) {
  if (member.value("owner", Json()) == player.id()) {
    Json* hero = player.hero("heroUUID", member["heroUUID"]);
    if (hero && canFight(*hero, field.form())) field.reinforce(player, *hero);
    return;
  }
  if (field.isLed(member["heroUUID"])) return;
  Json hero = heroOf(player.realm, member["heroID"], member["heroLevel"]);
  hero["hp"] = member["hp"];
  hero["effects"] = {{LEGIONS, spiritIn(legion)}};
  visitHero(player.realm, member, [&](Visitor& owner, const Json& his) {
    hero = his;
    hero["effects"] = effectsOn(owner, his);
  });
  field.join(field.side(), hero, member["playerName"]);
}

std::string march(Visitor& player, const Json& asked) {
  constexpr int QUICK = 2, STRIKES = 2, HOLDS = 3;
  Json* legion = ownBloc(player);
  Json* battle = shownBattle(player);
  if (!legion) return GONE;
  if (!whyNotLead(player).empty() || !(*battle)["form"].value("isOpen", false))
    return "[请在国战中召来军团|Call your legion into a battle for a city]";
  if ((*legion)["members"].empty()) return "[军团中尚无武将|Nobody has joined yet]";
  player.say("GC_EXPEDITION_BATTLE", {{"blocId", (*legion)["blocId"]}});
  (*legion)["way"] = asked["expeditionType"] == QUICK ? STRIKES : HOLDS;
  setOut(player.realm, *legion);
  Field field(player, *battle);
  const Json known = *legion;
  for (const Json& member : known["members"]) send(player, field, known, member);
  return {};
}

const Json* servedBy(Visitor& player, const Json& hero) {
  return find(player.realm, [&](const Json& legion) {
    return std::ranges::any_of(legion["members"], [&](const Json& member) {
      return member["heroUUID"] == hero["heroUUID"] && member.value("owner", Json()) == player.id();
    });
  });
}

// Wherever they fight.
Json spiritOf(Visitor& player, const Json& hero) {
  const Json* legion = servedBy(player, hero);
  return legion ? spiritIn(*legion) : Json::array();
}

// Whose realm began anew has heroes in legions that nobody knows.
void callHome(Visitor& player, const std::string&, const Json&) {
  for (Json& hero : player.role()["heroes"]) {
    const bool isMarked = hero["heroState"].get<int>() & BattleType::SOLDIER_STATE_BLOC;
    if (isMarked && !servedBy(player, hero)) setServes(player, hero, false);
  }
}

const HeroEffects EFFECTS{{LEGIONS, spiritOf}};
const Requests REQUESTS{
    {"CG_REQUEST_PANEL", tellPanel},
    {"CG_REQUEST_BLOC", tellAll},
    {"CG_CREATE_BLOC", create},
    {"CG_DISMISS_BLOC",
     [](Visitor& player, const Json& asked) {
       const Json* legion = ownBloc(player);
       if (!legion || (*legion)["blocId"] != asked["blocId"]) return GONE;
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

// Once it is paid the game asks for it.
std::string payLegion(Visitor& player, const Json&) {
  if (ownBloc(player)) return LEADS;
  player.role()["paidLegion"] = player.role()["freeLegions"] == 0;
  return {};
}

PaidAction::Act payFor(const std::string& what) {
  return [what](Visitor& player, const Json&) -> std::string {
    const Json* legion = ownBloc(player);
    if (!legion) return GONE;
    if (legion->value(what, false)) return "[军团已无此需要|Your legion has had that]";
    player.role()["paid " + what] = true;
    return {};
  };
}

const PaidActions PAID{{ConsumeType::BLOC_CREATE, {priceOfLegion, payLegion}},
                       {ConsumeType::BLOC_INSPIRE, {STEP, payFor("inspired")}},
                       {ConsumeType::BLOC_ADD, {STEP, payFor("refilled")}}};

const DailyAnswers DAILY_ANSWERS{"CG_REQUEST_PANEL"};
const RealmEnds ENDS{{LEGION, goOn}, {RECRUIT, recruit}};
const Deeds DEEDS{{"login", callHome}};

}  // namespace

int ownLegion(Visitor& player) {
  const Json* legion = ownBloc(player);
  return legion && !(*legion)["members"].empty() ? (*legion)["blocId"].get<int>() : 0;
}
