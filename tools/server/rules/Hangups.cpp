// Heroes who march and fight by themselves for some hours.
#include "World.h"
#include "game/constant/BattleType.h"

namespace {

using namespace BattleType;

constexpr auto LASTS = 2h;
constexpr int AUTO = SOLDIER_STATE_AUTO_ATK | SOLDIER_STATE_AUTO_DEF;

Json& hangup(Visitor& player) { return player.role()["hangup"]; }

void setDuty(Visitor& player, int duty) {
  for (const Json& id : hangup(player)["heroIds"]) {
    Json* hero = player.hero("heroID", id);
    if (!hero) continue;
    const int state = hero->value("heroState", SOLDIER_STATE_IDLE) & ~AUTO;
    player.setHero(*hero, {{"heroState", state | duty}});
  }
}

// Kills and experience grow with the time.
void tellPanel(Visitor& player) {
  const int left = player.timers().left("hangup");
  const int minutes = (static_cast<int>(std::chrono::seconds(LASTS).count()) - left) / 60;
  const Json& panel = hangup(player);
  player.say("GC_AUTO_HANGUP_PANEL_INFO", {{"leftSec", left},
                                           {"hangUptype", panel["isAttack"] ? 1 : 2},
                                           {"useGold", panel["useGold"]},
                                           {"goalCityId", panel["goalCityId"]},
                                           {"heroIds", panel["heroIds"]},
                                           {"killCount", std::to_string(minutes * 12)},
                                           {"exp", minutes * 5}});
}

std::string start(Visitor& player, const Json& asked) {
  const int city = asked["goalCityId"];
  if (city < 1 || city > cityCount()) return "[没有这座城|No such city]";
  if (asked["heroIds"].empty()) return "[请选择武将|Choose a hero]";
  const bool isAttack = !isOwn(player, city);
  hangup(player) = {{"goalCityId", city},
                    {"heroIds", asked["heroIds"]},
                    {"useGold", asked["useGold"]},
                    {"isAttack", isAttack}};
  player.timers().start("hangup", LASTS);
  setDuty(player, isAttack ? SOLDIER_STATE_AUTO_ATK : SOLDIER_STATE_AUTO_DEF);
  player.say("GC_HANGUP_STATE", {{"state", 1}});
  tellPanel(player);
  return {};
}

void stop(Visitor& player) {
  player.timers().stop("hangup");
  setDuty(player, 0);
  hangup(player) = Json();
  player.say("GC_HANGUP_STATE", {{"state", 2}});
}

const Requests REQUESTS{{"CG_START_AUTO_HANGUP", start},
                        {"CG_OPEN_AUTO_HANGUP_PANEL_INFO",
                         [](Visitor& player, const Json&) {
                           if (hangupState(player) == 1) tellPanel(player);
                           return std::string();
                         }},
                        {"CG_STOP_AUTO_HANGUP", [](Visitor& player, const Json&) {
                           if (hangupState(player) == 1) stop(player);
                           return std::string();
                         }}};

const RoleEnds ENDS{{"hangup", [](Visitor& player, const Json&) { stop(player); }}};

}  // namespace

int hangupState(Visitor& player) { return player.timers().left("hangup") > 0 ? 1 : 0; }
