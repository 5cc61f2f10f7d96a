// What a player hears of the field that he watches.
#include "../Realm.h"
#include "Blocs.h"
#include "Field.h"
#include "Goods.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"

using namespace BattleType;

namespace {

constexpr std::size_t ON_FIELD = 3;  // as many as a skill may hit

}  // namespace

Json Field::recordOf(int side, std::size_t place) const {
  const Troop& troop = fight_.sides[side][place];
  Json record = (*battle_)["records"][troop.id];
  record.update({{"hp", troop.left},
                 {"skill", troop.skills},
                 {"heroState", place == 0 ? BATTLE_STATE_FIGHT : BATTLE_STATE_WAIT}});
  return record;
}

// Only the first few stand on the field, and the next one comes when one has fallen or left.
void Field::advance(int side) {
  Json soldiers = Json::array();
  const auto& troops = fight_.sides[side];
  for (std::size_t place = 0; place < std::min(troops.size(), ON_FIELD); ++place) {
    const Troop& troop = troops[place];
    Json& record = (*battle_)["records"][troop.id];
    if (std::exchange(record["stands"], true) == true) continue;
    soldiers.push_back({{"heroUUID", troop.id},
                        {"soldierMaxHp", troop.most},
                        {"soldierHp", troop.left},
                        {"actionType", troop.plan.type},
                        {"attackId", troop.plan.id},
                        {"extraInfo", record["inFront"]}});
  }
  if (!soldiers.empty()) say("GC_ON_BATTLE", {{"location", side}, {"joinSoldiers", soldiers}});
}

Json Field::tips(const Troop& troop, int side) const {
  Json icons = Json::array();
  if (troop.landTactic != 0 && !fight_.hasBrokenGround(side)) icons.push_back(1);
  if (troop.left * 2 < troop.most) icons.push_back(6);
  if (troop.kind == 4) icons.push_back(51);
  Json tips = Json::array();
  const Json& texts = realm_.script.table("battles")["tips"];
  for (const Json& icon : icons) tips.push_back({{"icon", icon}, {"desc", texts[icon.dump()]}});
  return tips;
}

void Field::say(const std::string& message, const Json& fields) const {
  if (reader_) return reader_->say(message, fields);
  for (Visitor* player : watchers()) player->say(message, fields);
}

std::vector<Visitor*> Field::watchers() const {
  std::vector<Visitor*> all;
  for (Visitor* player : realm_.players()) {
    if (player->isPlaying && player->role()["battles"]["shown"] == (*battle_)["id"])
      all.push_back(player);
  }
  return all;
}

void Field::show(Visitor& player) {
  player.role()["battles"]["shown"] = (*battle_)["id"];
  describe(player);
  const int legion = ownLegion(player);
  const bool leads = (*battle_)["commanders"].contains(player.id().get<std::string>());
  if (legion > 0 && leads && form_.value("isOpen", false) && form_["type"] != BATTLE_TYPE_CROSS)
    player.say("GC_SHOW_BLOC_BUTTON", {{"blocId", legion}});
}

void Field::describe(Visitor& reader) {
  reader_ = &reader;
  const Json& commanders = (*battle_)["commanders"];
  const auto own = commanders.find(reader.id().get<std::string>());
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
  say("GC_ENTER_BATTLEFIELD",
      {{"battleType", form_["type"]},
       {"mapId", form_["map"]},
       {"ownerBattle", commanders.empty() ? "0" : commanders.begin().key()},
       {"awaitAttackHeros", lines[0]},
       {"awaitDefenseHeros", lines[1]},
       {"cityInfo",
        {{"name", form_["title"]},
         {"terrain", form_["terrain"]},
         {"extraInfo", form_.value("cityInfo", Json())}}},
       {"extraInfo",
        {{"cross", form_.value("isCross", false) ? 1 : 0},
         {"groundCountInfos", grounds},
         {"freeItemId", LOAN_TALLY}}}});
  for (Json& record : (*battle_)["records"]) record["stands"] = false;
  for (const int side : {0, 1}) advance(side);
  for (const int side : {0, 1}) {
    for (const Troop& troop : fight_.sides[side]) tellTips(troop, side);
  }
  if (battle_->value("isChoosing", false))
    tellChoice(realm_.timers().left("battle", (*battle_)["id"]) * 1s);
  if (form_.value("isOpen", false)) {
    const int loans = own == commanders.end() ? 0 : own->value("phantoms", 0);
    say("GC_ASSIST_INFO", {{"location", sideOf(reader)},
                           {"phantomGlod", LOAN_PRICE * (1 + loans)},
                           {"singleGlod", DUEL_PRICE},
                           {"singleCd", reader.timers().left("lure")}});
    tellCounts();
  }
  reader_ = nullptr;
}

void Field::tellChoice(Visitor::Time time) const {
  for (const auto& side : fight_.sides)
    say("GC_START_TIMER", {{"heroUUID", side.front().id}, {"startTimer", time.count()}});
}

// To a player whose first hero has no skill left, so that tactics decide.
bool Field::tellWords() const {
  if (!form_.contains("says") || battle_->contains("said")) return false;
  for (const int side : {0, 1}) {
    const Troop& front = fight_.sides[side].front();
    if (!isAsked(side) || front.skills > 0) continue;
    (*battle_)["said"] = true;
    Visitor& player = *realm_.player(lordOf(front.id));
    player.say("GC_DIALOGUE_CONTENT", {{"steps", form_["says"]}});
    player.report("battle words");
    return true;
  }
  return false;
}

void Field::tellCounts() const {
  if (!form_.value("isOpen", false)) return;
  for (const int side : {0, 1})
    say("GC_BATTLEFIELD_QUANTITY", {{"location", side}, {"quantity", fight_.sides[side].size()}});
}

void Field::tellTips(const Troop& troop, int side) const {
  const Json tips = this->tips(troop, side);
  if (!tips.empty()) say("GC_HEROBATTLE_TIPS", {{"heroUUID", troop.id}, {"tips", tips}});
}

void Field::tellLast(int side) {
  const std::size_t place = fight_.sides[side].size() - 1;
  say("GC_JOIN_WAITQUEUE",
      {{"location", side}, {"awaitHeros", Json::array({recordOf(side, place)})}});
  advance(side);
  tellTips(fight_.sides[side].back(), side);
}

void Field::tellEnd(Visitor& reader, const Json& battle, const Json& commander,
                    const Json& brings) const {
  const int side = commander["side"];
  Json bonuses = Json::array(), items = Json::array();
  for (const Json& reward : rewardsOf(realm_, brings)) {
    const Json goods = reward.value("extraInfo", Json::object());
    if (goods.contains("templateId")) {
      items.push_back(goodsOf(realm_, goods["templateId"], reward["bonusValue"]));
    } else if (reward["bonusType"] != CapitalType::TYPE_SILVER &&
               reward["bonusType"] != CapitalType::TYPE_CHARACTER_EXP) {
      bonuses.push_back(reward);
    }
  }
  Json info = form_.value("endInfo", Json());
  if (form_["type"] == BATTLE_TYPE_JIANGXING)  // what a star brings is the prize, no extra
    info["challengeReward"] = std::exchange(bonuses, Json::array());
  int most = 0;
  const Json heroes = commander.value("heroes", Json::object());
  for (const auto& [uuid, kills] : battle["kills"].items()) {
    if (heroes.contains(uuid)) most = std::max(most, kills.is_null() ? 0 : kills.get<int>());
  }
  const Json words = form_.contains("ends")
                         ? form_["ends"][fight_.winner()]
                         : form_.value(fight_.winner() == side ? "ifWon" : "ifLost", Json(""));
  reader.say("GC_BATTLE_FINISH_REWARD", {{"win", fight_.winner()},
                                         {"exp", amountOf(CapitalType::TYPE_CHARACTER_EXP, brings)},
                                         {"silver", amountOf(CapitalType::TYPE_SILVER, brings)},
                                         {"bonuses", bonuses},
                                         {"highKill", most},
                                         {"enemyLossTotalHp", commander["lost"][1 - side]},
                                         {"friendFossTotalHp", commander["lost"][side]},
                                         {"enemyName", enemyOf(side, battle["commanders"])},
                                         {"items", items},
                                         {"extraPrompt", words},
                                         {"extraInfo", info}});
}

Json Field::enemyOf(int side, const Json& commanders) const {
  if (form_.contains("lord")) return form_["lord"];
  for (const auto& [role, commander] : commanders.items()) {
    if (commander["side"] != side)
      return realm_.accounts.role("roleUUID", role)->at("character")["name"];
  }
  return form_.contains("lords") ? form_["lords"][1 - side]
                                 : opponentOf(realm_, form_["enemies"].back(), form_)["name"];
}

Json Field::enemiesOf(int side, const Json& records) const {
  if (form_.contains("enemies")) return form_["enemies"];
  Json enemies = Json::array();
  for (const Json& record : records) {
    if (record["location"] == side) continue;
    const Json& hero = record["heroID"];
    const bool isPlayers = record["roleType"] == HERO_TYPE_HERO;
    enemies.push_back(isPlayers ? Json{{"heroID", hero}, {"lord", record["name"]}} : hero);
  }
  return enemies;
}
