#include "game/module/battle/lineup/BoundHeros.h"

#include "framework/util/StringUtil.h"
#include "game/common/battle/LineUp.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/openings/Hero.h"
#include "game/common/world/HangupMediator.h"
#include "game/constant/BattleType.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Bloc.h"

namespace {

using namespace BattleType;

// What counts most comes first.
constexpr struct {
  int state;
  const char* words;
} BONDS[] = {{SOLDIER_STATE_SLAVE, "Battle.boundCaptive"},
             {SOLDIER_STATE_BATTLE, "Battle.boundBattle"},
             {SOLDIER_STATE_BLOC, "Battle.boundLegion"},
             {SOLDIER_STATE_DUTY, "Battle.boundDuty"}};

PlayerModelLocator& player() { return PlayerModelLocator::instance(); }

int bondOf(const UserHeroData& hero) {
  for (const auto& bond : BONDS)
    if (hero.heroState() & bond.state) return bond.state;
  return 0;
}

int countBound(int state) {
  return static_cast<int>(
      std::ranges::count_if(player().heros, [=](auto& hero) { return bondOf(*hero) == state; }));
}

std::string wordsFor(const char* key, int count) {
  return count == 0 ? "" : "<br>" + StringUtil::substitute(localText(key), count);
}

void callBack() {
  for (const auto& hero : List<UserHeroData>(player().heros))
    if (bondOf(*hero) == SOLDIER_STATE_BLOC) BlocCGMessage::CG_QUIT_BLOC(0, hero->heroUUID);
  if (countBound(SOLDIER_STATE_DUTY) > 0) HangupMediator::of(player().world()).callOff();
}

void showWeak() {
  WindowManager::showWindow(WindowType::WINDOW_HERO, TroopsOpening{}, WindowManager::Below::Kept);
}

}  // namespace

void tellWhatBindsHeros(const Ptr<Node>& where, std::function<void()> onHelped) {
  std::string bonds;
  for (const auto& [state, words] : BONDS) bonds += wordsFor(words, countBound(state));
  const auto weak = std::ranges::count_if(player().heros, [](auto& hero) {
    return bondOf(*hero) == 0 && !LineUp::hasEnoughSoldiers(*hero);
  });
  bonds += wordsFor("Battle.boundWeak", static_cast<int>(weak));
  if (bonds.empty())
    return TipManager::bubble(localText("Battle.battleBeginAlert"), where, {.size = 25});
  const std::string text = localText("Battle.nobodyFree") + bonds;
  const auto help = [&](const char* label, void (*act)()) {
    return AlertButton{localText(label), [=] { act(), onHelped(); }, true};
  };
  const auto call = help("Battle.btnCallBack", &callBack),
             refill = help("HeroWindow.btnCollectSoldier", &showWeak);
  const bool canCall = countBound(SOLDIER_STATE_BLOC) + countBound(SOLDIER_STATE_DUTY) > 0;
  if (canCall) return TipManager::ask(text, call, weak > 0 ? refill : AlertButton());
  if (weak > 0) return TipManager::ask(text, refill);
  TipManager::tell(text);
}
