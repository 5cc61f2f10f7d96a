// The lord's court, affairs of state, the king's gifts and his word.
#include "Court.h"

#include <algorithm>
#include <set>

#include "Days.h"
#include "Everybody.h"
#include "Letters.h"
#include "Markup.h"
#include "Merits.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr const char* GIFT = "king's gift";
constexpr int MOST_AFFAIRS = 10, MOST_LOYALTY = 5, NOTICES = 4;
constexpr std::size_t LONGEST_NOTICE = 2000;

const Json& court(Visitor& player) { return player.realm.script.table("court"); }

Json& people(Visitor& player, const char* list) {
  Json& state = player.role()["court"][list];
  if (state.is_null()) state = court(player)[list];
  return state;
}

std::string tellApplicants(Visitor& player, const Json&) {
  player.say("GC_APPLY_LIST", {{"applyInfos", people(player, "applicants")}});
  return {};
}

std::string tellOfficials(Visitor& player, const Json&) {
  player.say("GC_OFFICIAL_LIST", {{"officialInfos", people(player, "officials")}});
  return {};
}

Json takeOut(Json& list, const Json& id) {
  for (std::size_t i = 0; i < list.size(); ++i) {
    if (list[i]["uuid"] != id) continue;
    const Json found = list[i];
    list.erase(i);
    return found;
  }
  return {};
}

std::string nameOf(Visitor& player) { return inMarkup(player.role()["character"]["name"]); }

std::string agree(Visitor& player, const Json& asked) {
  const Json who = takeOut(people(player, "applicants"), asked["uuid"]);
  if (who.is_null()) return tellApplicants(player, {});
  bool isFree = true;
  somebody(player.realm, who["uuid"], [&](Visitor& other) {
    isFree = other.number(ROLEBASE_PALACE_ID) == 0;
    if (!isFree) return;
    setOffice(other, AIDE, player.number(ROLEBASE_PALACE_ID));
    other.tell(nameOf(player) + "[接纳了您，您已就职。| has given you a post at his court.]");
  });
  tellApplicants(player, {});
  if (!isFree) return "[他已另有官职|He holds another office now]";
  people(player, "officials").push_back(who);
  return {};
}

void release(Visitor& lord, const Json& official) {
  somebody(lord.realm, official, [&](Visitor& player) {
    setOffice(player, MAGISTRATE, 0);
    player.tell("[您不再于|You no longer serve at the court of ]" + nameOf(lord) +
                "[麾下任职。|.]");
  });
}

std::string refuse(Visitor& player, const Json& asked) {
  takeOut(people(player, "applicants"), asked["uuid"]);
  return tellApplicants(player, {});
}

std::string dismiss(Visitor& player, const Json& asked) {
  const Json who = takeOut(people(player, "officials"), asked["uuid"]);
  if (!who.is_null()) release(player, who["uuid"]);
  return tellOfficials(player, {});
}

Json& notice(Visitor& player) {
  Json& state = player.realm.state["notices"][std::to_string(player.number(ROLEBASE_COUNTRY))];
  if (state.is_null()) state = court(player)["notice"];
  const int today = player.realm.clock.day();
  if (state.value("day", 0) != today) state.update({{"day", today}, {"remainSendCount", NOTICES}});
  return state;
}

Official kingOf(Visitor& player) {
  return officialIn(player.realm, player.number(ROLEBASE_COUNTRY), ROYAL_HALL);
}

bool isKing(Visitor& player) { return seatOf(player) == ROYAL_HALL; }

std::string tellNotice(Visitor& player, const Json&) {
  Json told = notice(player);
  const Official king = kingOf(player);
  told.update({{"kingName", king.name},
               {"canSend", isKing(player) ? 1 : 0},
               {"extraInfo", {{"icon", king.icon}}}});
  player.say("GC_COUNTRY_ANNOUNCEMENT", told);
  return {};
}

std::string publish(Visitor& player, const Json& asked) {
  Json& state = notice(player);
  const int left = state["remainSendCount"];
  if (!isKing(player)) return "[只有君主可颁布告示|Only the king may do that]";
  if (left < 1) return "[今日颁布次数已用完|No notices left today]";
  const int minutes = player.realm.clock.timeOfDay() / 60;
  char time[16];
  std::snprintf(time, sizeof time, "%02d:%02d", minutes / 60, minutes % 60);
  state.update({{"contents", cut(asked["contents"], LONGEST_NOTICE)},
                {"sendTime", time},
                {"remainSendCount", left - 1}});
  return tellNotice(player, {});
}

// They come with the first thing that he does on a day, and wait for a while. Returns whether that
// was it.
bool bringGifts(Visitor& player) {
  Json& day = player.role()["gifts"];
  if (day == player.realm.clock.day()) return false;
  day = player.realm.clock.day();
  const bool hasFought = meritsOf(player.role()).kills > 0;
  for (const Json& gift : court(player)["gifts"]) {
    if (hasFought || !gift.value("isForDeeds", false))
      player.timers().start(GIFT, gift["lasts"].get<int>() * 1s, gift["rewardID"]);
  }
  return true;
}

std::string tellGifts(Visitor& player, const Json&) {
  bringGifts(player);
  player.told[GIFT] = true;
  Json gifts = Json::array();
  for (Json gift : court(player)["gifts"]) {
    const int left = player.timers().left(GIFT, gift["rewardID"]);
    gift["leftTimeInSeconds"] = left;
    if (left > 0) gifts.push_back(gift);
  }
  const Official king = kingOf(player);
  player.say("GC_KING_REWARDS",
             {{"rewards", gifts}, {"kingName", king.name}, {"kingIcon", king.icon}});
  return {};
}

void hear(Visitor& player, const std::string& deed, const Json&) {
  // What his game does without him, also for heroes on auto duty.
  static const std::set<std::string> BY_ITSELF{
      "CG_PING",           "CG_START_MOVE",    "CG_CROSS_START_MOVE",    "CG_SINGLE_BATTLE",
      "CG_SLAVE_ESCAPE",   "CG_SPEED_RECRUIT", "CG_CROSS_SPEED_RECRUIT", "CG_CROSS_SINGLE_BATTLE",
      "CG_CONFIRM_CONSUME"};
  const bool isHisOwn = deed.starts_with("CG_") && !BY_ITSELF.contains(deed);
  if ((isHisOwn || deed == "login") && bringGifts(player) && player.told.contains(GIFT))
    tellGifts(player, {});  // the window may still be open
}

std::string takeGift(Visitor& player, const Json& asked) {
  const Json& id = asked["rewardID"];
  if (bringGifts(player)) tellGifts(player, {});
  for (const Json& gift : court(player)["gifts"]) {
    if (gift["rewardID"] != id || player.timers().left(GIFT, id) == 0) continue;
    player.timers().stop(GIFT, id);
    player.gain(gift["brings"]);
    player.say("GC_GET_KING_REWARD_RESULT", {{"rewardID", id}});
    return {};
  }
  return "[没有这份赏赐|No such gift]";
}

int loyaltyOf(Visitor& player) { return player.role().value("loyalty", 3); }

const Json& affair(Visitor& player) {
  const Json& all = court(player)["affairs"];
  return all[player.role().value("affair", 0) % all.size()];
}

std::string tellAffair(Visitor& player, const Json&) {
  Json told = affair(player);
  told.update({{"politicsMaxAmount", MOST_AFFAIRS},
               {"politicsAmount", player.number(ROLEBASE_POLITICS_AMOUNT)},
               {"loyalty", loyaltyOf(player)},
               {"maxLoyalty", MOST_LOYALTY}});
  if (player.number(ROLEBASE_POLITICS_AMOUNT) == 0) told["events"] = Json::array();
  player.say("GC_UPDATE_EVENT_INFO", told);
  return {};
}

// What a loyal people gives. From then on its loyalty grows anew.
Json loyaltyReward(Visitor& player) {
  player.role()["loyalty"] = 0;
  return {{{"bonusType", CapitalType::TYPE_SILVER}, {"bonusValue", 2000}},
          {{"bonusType", CapitalType::TYPE_CHARACTER_EXP}, {"bonusValue", 100}}};
}

bool isLoyal(Visitor& player) { return loyaltyOf(player) >= MOST_LOYALTY; }

// What it brings is told before the number of affairs: with the last one the window closes, and
// nobody could take there what a loyal people gives.
std::string adopt(Visitor& player, const Json& id) {
  if (player.number(ROLEBASE_POLITICS_AMOUNT) < 1) return "[没有政务|Nothing to decide]";
  for (const Json& proposal : affair(player)["events"]) {
    if (proposal["eventId"] != id) continue;
    const std::string lacking = player.pay({proposal.value("grain", 0), CapitalType::TYPE_FOOD});
    if (!lacking.empty()) return lacking;
    Json bonus = {{{"bonusType", proposal["bonusType"]}, {"bonusValue", proposal["amount"]}}};
    player.role()["affair"] = player.role().value("affair", 0) + 1;
    player.role()["loyalty"] = std::min(loyaltyOf(player) + 1, MOST_LOYALTY);
    if (player.number(ROLEBASE_POLITICS_AMOUNT) == 1 && isLoyal(player)) {
      for (const Json& each : loyaltyReward(player)) bonus.push_back(each);
    }
    player.gain(bonus);
    player.say("GC_ADOPT_EVENT", {{"bonuses", bonus}});
    player.add(ROLEBASE_POLITICS_AMOUNT, -1);
    player.report("affair decided");
    return {};
  }
  return "[此议已过|That affair is settled]";
}

std::string adoptFree(Visitor& player, const Json& asked) {
  for (const Json& proposal : affair(player)["events"]) {
    if (proposal["eventId"] == asked["eventId"] && proposal.value("gold", 0) > 0)
      return "[需要金币|That costs gold]";
  }
  return adopt(player, asked["eventId"]);
}

std::string takeLoyalty(Visitor& player, const Json&) {
  if (!isLoyal(player)) return "[民忠未满|They aren't loyal enough]";
  const Json bonus = loyaltyReward(player);
  player.gain(bonus);
  player.say("GC_UPDATE_LOYAL", {{"loyalty", 0}, {"maxLoyalty", MOST_LOYALTY}, {"bonuses", bonus}});
  return {};
}

// Three come each day.
void bringAffairs(Visitor& player, const std::string&, const Json&) {
  const int held = player.number(ROLEBASE_POLITICS_AMOUNT);
  player.setNumbers({{ROLEBASE_POLITICS_AMOUNT, std::min(held + 3, MOST_AFFAIRS)}});
}

const Requests REQUESTS{{"CG_APPLY_LIST", tellApplicants},
                        {"CG_OFFICIAL_LIST", tellOfficials},
                        {"CG_AGREE_APPLY", agree},
                        {"CG_REFUSE_APPLY", refuse},
                        {"CG_DELETE_OFFICIAL", dismiss},
                        {"CG_REQUEST_COUNTRY_ANNOUNCEMENT", tellNotice},
                        {"CG_MODIFY_COUNTRY_ANNOUNCEMENT", publish},
                        {"CG_REQUEST_KING_REWARDS", tellGifts},
                        {"CG_GET_KING_REWARD", takeGift},
                        {"CG_REQUEST_EVENT_INFO", tellAffair},
                        {"CG_ADOPT_EVENT", adoptFree},
                        {"CG_GIVE_LOYAL_REWARD", takeLoyalty}};
const DailyAnswers DAILY_ANSWERS{"CG_REQUEST_EVENT_INFO"};

const PaidActions PAID{{ConsumeType::ADOPT_EVENT,
                        {[](Visitor& player, const Json& of) {
                           for (const Json& proposal : affair(player)["events"]) {
                             if (!of.empty() && proposal["eventId"] == of[0])
                               return Price{proposal.value("gold", 0)};
                           }
                           return Price{0};
                         },
                         [](Visitor& player, const Json& of) {
                           return of.empty() ? std::string("[没有政务|Nothing to decide]")
                                             : adopt(player, of[0]);
                         }}}};

const Deeds DEEDS{{"new day", bringAffairs}, {"", hear}};

}  // namespace

int seatOf(Visitor& player) {
  const int office = player.number(ROLEBASE_OFFICIAL_LEVEL);
  return office == LORD         ? player.number(ROLEBASE_PALACE_ID)
         : office == AIDE       ? AIDES_SEAT
         : office == MAGISTRATE ? MAGISTRATES_SEAT
                                : NO_SEAT;
}

std::string titleOf(Visitor& player) {
  const int seat = seatOf(player);
  if (seat == AIDES_SEAT) return court(player)["titles"][std::to_string(seat)];
  for (const Json& palace : court(player)["palaces"]) {
    if (palace["palaceId"] == seat) return palace["title"];
  }
  return {};
}

std::string askForPost(Visitor& player, const Json& lord) {
  const Json& own = player.role()["character"];
  std::string refusal;
  somebody(player.realm, lord, [&](Visitor& holder) {
    Json& all = people(holder, "applicants");
    if (!takeOut(all, own["roleUUID"]).is_null())
      refusal = "[您已申请，请静候答复|He has your application already]";
    all.push_back({{"uuid", own["roleUUID"]},
                   {"name", own["name"]},
                   {"level", player.number(ROLEBASE_LEVEL)}});
    if (!refusal.empty()) return;
    holder.tell(nameOf(player) + "[向您求官。| asks you for a post at your court.]");
    player.tell("[已向|You have asked ]" + nameOf(holder) + "[求官，请静候答复。| for a post.]");
  });
  return refusal;
}

Json officialsOf(Realm& realm, const Json& lord) {
  Json officials;
  somebody(realm, lord, [&](Visitor& holder) { officials = people(holder, "officials"); });
  return officials;
}

void leavePost(Visitor& player, const Json& lord) {
  somebody(player.realm, lord,
           [&](Visitor& holder) { takeOut(people(holder, "officials"), player.id()); });
}

void endCourt(Visitor& lord) {
  for (const Json& official : people(lord, "officials")) release(lord, official["uuid"]);
  lord.role().erase("court");
}
