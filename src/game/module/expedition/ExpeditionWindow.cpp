/*
 * Shows a wide map that scrolls sideways, with the road's stops on it, and below it the means to
 * start over or buy fights. Opening sends one request; the map message rebuilds the stops and the
 * fight message sets the counts. A chest asked for in the gift box window comes in as an event,
 * and its prize springs up at its stop when a map arrives.
 */
#include "game/module/expedition/ExpeditionWindow.h"

#include <algorithm>

#include "framework/util/StringUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/common/Payment.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ConsumeType.h"
#include "game/module/expedition/ExpeditionGiftBoxWindow.h"
#include "game/module/expedition/ExpeditionMapRender.h"

namespace {
constexpr Point VIEW{920, 444}, MAP{1500, 444};
constexpr float FOOT = 449, TEXT = FOOT + 10;  // of what stands below the map
}  // namespace

void ExpeditionWindow::initialize() {
  TabWindow::initialize();
  makeMap();
  makeResets();
  makeFights();
  always(ApplicationCMD::GC_EXPEDITION_MAP_PANEL, &ExpeditionWindow::showMap);
  always(ApplicationCMD::GC_EXPEDITION_CHALLGE_INFO_PANEL, &ExpeditionWindow::showFights);
  always(CHEST_ASKED, [this](int stop, const std::vector<std::string>& pictures) {
    // The stop is kept by id, since showMap throws the old stops away and makes new ones.
    chest_ = stop, spoils_ = pictures;
    prize_.ask();
  });
  always(ApplicationCMD::EXPEDITION_UPDATE_POSITION, [this](float x) {
    // Brings x to the middle of the view but never past the map's ends, 0 and 580: x 700 scrolls
    // to 240, while 1400 would give 940 and stops at 580.
    map_->setScrollPosition({std::clamp(x - VIEW.x / 2, 0.f, MAP.x - VIEW.x), 0});
  });
}

void ExpeditionWindow::makeMap() {
  constexpr Point CORNER{10, 0};
  map_ = add(make<ScrollArea>(), CORNER);
  map_->setSize(VIEW.x, VIEW.y);
  map_->setScrolling(ScrollArea::Scrolls::Always, ScrollArea::Scrolls::Never);
  map_->setBar(ScrollArea::Bar::None);
  map_->setElastic(false);
  map_->inside().add(image("expedition_map", MAP));
  // Lies over the plain map and under the stops; showMap gives it its picture.
  picture_ = map_->inside().add(make<GIcon>(MAP));
  bars_ = map_->inside().add(make<Container>());
  help_ = add(StyleManager::createButton("btn_help"), CORNER + Point{VIEW.x - 60, 12});
}

void ExpeditionWindow::makeResets() {
  resets_ = add(make<SimpleLabel>(localText("Expedition.resetCount")), {70, TEXT});
  freeReset_ = add(button(StyleManager::STYLE_BUTTON_YELLOW, localText("Expedition.btnFreeReset")),
                   {250, FOOT});
  freeReset_->on(TRIGGERED, this, &ExpeditionWindow::resetFree);
  goldReset_ = add(button(StyleManager::STYLE_BUTTON_YELLOW, localText("Expedition.btnGoldReset")),
                   {250, FOOT});
  goldReset_->on(TRIGGERED, this, [this] {
    pay(*goldReset_, ConsumeType::EXPEDITION_RESET, {},
        {.until = ApplicationCMD::GC_EXPEDITION_MAP_PANEL});
  });
  for (const auto& reset : {freeReset_, goldReset_}) reset->setVisible(false);
}

void ExpeditionWindow::makeFights() {
  constexpr Point PLACE{540, TEXT};
  fights_ = add(make<SimpleLabel>(localText("Expedition.remainChallengeCount")), PLACE);
  purchases_ = add(make<SimpleLabel>(localText("Expedition.canBuyChallengeCount")), PLACE);
  buy_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Expedition.btnAddChallengeCount")),
             {720, FOOT});
  buy_->on(TRIGGERED, this, &ExpeditionWindow::buyFight);
  // Nothing is shown until showFights brings the counts.
  for (const Ptr<Node>& later : {Ptr<Node>(fights_), Ptr<Node>(purchases_), Ptr<Node>(buy_)})
    later->setVisible(false);
}

void ExpeditionWindow::onOpen() { ExpeditionCGMessage::CG_EXPEDITION_PANEL(); }

void ExpeditionWindow::onClose() { picture_->setSource(""); }

void ExpeditionWindow::showMap(int freeResets, int goldResets,
                               const List<ExpeditionBarInfoData>& bars, const std::string& desc) {
  // The text is copied into the lambda, because the reference is only good during this call and
  // the tip is asked for later.
  TipManager::registTip(*help_, [desc] { return std::any(desc); });
  resets_->setText(textOf(freeResets + goldResets));
  // Free resets go first: 1 free and 2 paid read 3 and show the free button, 0 and 2 show the gold
  // one, and with none left both are hidden.
  freeReset_->setVisible(freeResets > 0);
  goldReset_->setVisible(freeResets <= 0 && goldResets > 0);
  bars_->removeAll();
  for (const auto& bar : bars) {
    const auto stop = bars_->add(make<ExpeditionMapRender>(bar));
    // Must come before the prize, since it gives the stop its place. For the current stop it also
    // scrolls the map, through the handler set in initialize.
    stop->show();
    if (bar->id == chest_) prize_.arrive(*stop, spoils_);
  }
  picture_->setSource(ResourcePath::getExpeditionMap());
}

void ExpeditionWindow::showFights(int left, int purchases) {
  RemainChallengeCount = left, CanBuyChallengeCount = purchases;
  fights_->setText(textOf(left));
  purchases_->setText(textOf(purchases));
  // Fights left and purchases share one place, so just one of them shows. With no fights and no
  // purchases left, the buy button is seen but disabled.
  fights_->setVisible(left > 0);
  purchases_->setVisible(left <= 0);
  buy_->setVisible(left <= 0);
  buy_->setEnabled(purchases > 0);
}

void ExpeditionWindow::resetFree() {
  // The question quotes the fights left as of the last fight message; the reset is sent only from
  // the callback.
  TipManager::ask(
      StringUtil::substitute(localText("Expedition.TipResetCount"), RemainChallengeCount), [this] {
        awaitAnswer(*freeReset_, ExpeditionCGMessage::CG_RESET_EXPEDITION(),
                    ApplicationCMD::GC_EXPEDITION_MAP_PANEL);
      });
}

void ExpeditionWindow::buyFight() {
  // Checks again what showFights put on the button, so that nothing is paid while fights remain or
  // when no purchase is left.
  if (RemainChallengeCount > 0 || CanBuyChallengeCount <= 0) return;
  pay(*buy_, ConsumeType::EXPEDITION_CHALLEGE, {},
      {.until = ApplicationCMD::GC_EXPEDITION_CHALLGE_INFO_PANEL});
}
