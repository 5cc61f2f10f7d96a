// Two armies fight, with skills in the air.
#include "../Scene.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/constant/BattleType.h"
#include "server/rules/Battle.h"
#include "support/City.h"
#include "support/ServerPlayer.h"

namespace {

class Fight {
 public:
  Fight() {
    fight(player_.visitor, {{"type", BattleType::BATTLE_TYPE_COUNTRY}, {"seed", 7}, {"level", 9}});
    tell();
    player_.ask("CG_START_BATTLE", {{"id", battle_.battleID},
                                    {"battleType", battle_.battleType},
                                    {"joinBattleHeros", ownHeroes()}});
    tell();
  }

  void order() {
    if (battle_.battlePlaying() || !battle_.attackers.front()) return;
    player_.ask("CG_CHOOSE_BATTLE", {{"heroUUID", battle_.attackers.front()->heroUUID.toString()},
                                     {"actionType", 2},
                                     {"attackId", 1}});
    player_.pass(10s);
    tell();
  }

 private:
  Json ownHeroes() {
    Json heroes = Json::array();
    for (const Json& hero : player_.visitor.role()["heroes"]) {
      if (hero.value("isWaiting", 0) == 0) heroes.push_back(hero["heroUUID"]);
    }
    return heroes;
  }
  void tell() {
    for (const auto& [message, fields] : std::exchange(player_.heard, {})) {
      const int id = Talk::book().message(message)->id;
      if (id >= MessageType::GC_JOIN_WAITQUEUE && id <= MessageType::GC_BATTLE_HERO_AMEND)
        Talk::say(message, fields);
    }
  }

  ServerPlayer player_;
  BattleModelLocator& battle_ = BattleModelLocator::getInstance();
};

bool armiesFight() {
  Fight fight;
  const auto isThere = [] { return ScreenManager::isOpen(ScreenType::BATTLE_SCREEN); };
  if (!until(isThere, 5ms)) return false;
  until([] { return false; }, 5ms, 2s);  // the figures are loaded
  return costsLikeBareLoop(
      "two armies fight, processor", [&](int) { fight.order(); }, 3);
}

const Scene FIGHT{"fight", armiesFight, {.isRasterised = false}};

}  // namespace
