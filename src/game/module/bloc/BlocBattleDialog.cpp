#include "game/module/bloc/BlocBattleDialog.h"

#include "framework/util/NumberFormatter.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/MarchBanner.h"
#include "game/component/common/Payment.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ConsumeType.h"
#include "platform/core/Loop.h"

namespace {

// What costs nothing is asked for at once.
void payOrAsk(GButton& pressed, int price, int consumeType, std::function<void()> ask) {
  if (price <= 0) return ask();
  pay(pressed, consumeType, {}, {.onPaid = std::move(ask)});
}

}  // namespace

BlocBattleDialog::BlocBattleDialog() : Dialog(localText("bloc.title"), 640, 480) {
  setTextures("country", "1200", Memory::GivenBack);
}

void BlocBattleDialog::initialize() {
  Dialog::initialize();
  const auto line = [this](const char* key, float y) {
    return add(make<SimpleLabel>(localText(key)), {40, y});
  };
  exp_ = line("bloc.expName", 70);
  price_ = add(make<SimpleLabel>(localText("bloc.moneyName")), {340, 70});
  line("bloc.countName", 112);
  heros_ = add(StyleManager::createComponentByStyle<GProgressBar>(
                   StyleManager::STYLE_PROGRESSBAR_NORMAL, {300, 22}),
               {160, 112});
  add(image("dialog_line", {560, 0}), {40, 150});
  morale_ = line("bloc.shiqiName", 180);
  troops_ = line("bloc.soldierName", 252);
  inspiring_ = offer("jt-gu", "bloc.shiqiBtn", 168, inspire_, inspirePrice_);
  refilling_ = offer("jt-ling", "bloc.soldierBtn", 240, refill_, refillPrice_);
  add(image("dialog_line", {560, 0}), {40, 316});
  add(label("black-20", localText("bloc.info"), {.color = ColorUtil::LABEL_NORMAL}), {40, 334});
  quick_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("bloc.quickBtn")), {130, 384});
  defence_ =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("bloc.defanceBtn")), {340, 384});
  best_ = add(image("jt-jian"));
  best_->setVisible(false);
  listen();
}

Ptr<Container> BlocBattleDialog::offer(const char* picture, const char* key, float y,
                                       Ptr<GButton>& press, Ptr<SimpleLabel>& price) {
  const auto made = add(make<Container>(), {340, y});
  made->add(image(picture, {44, 44}));
  price = made->add(make<SimpleLabel>(), {50, 10});
  press = made->add(button(StyleManager::STYLE_BUTTON_YELLOW, localText(key)), {118, -6});
  made->setVisible(false);
  return made;
}

void BlocBattleDialog::listen() {
  constexpr int DEFENCE = 1, QUICK = 2;
  inspire_->on(TRIGGERED, this, [this] {
    payOrAsk(*inspire_, detail_->inspireGold, ConsumeType::BLOC_INSPIRE, [this] {
      awaitAnswer(*inspire_, BlocCGMessage::CG_REQUEST_INSPIRE(), ApplicationCMD::GC_DETAIL_BLOC);
    });
  });
  refill_->on(TRIGGERED, this, [this] {
    payOrAsk(*refill_, detail_->addHpGold, ConsumeType::BLOC_ADD, [this] {
      awaitAnswer(*refill_, BlocCGMessage::CG_REQUEST_ADDHP(), ApplicationCMD::GC_DETAIL_BLOC);
    });
  });
  quick_->on(TRIGGERED, this, [this] { start(quick_, QUICK); });
  defence_->on(TRIGGERED, this, [this] { start(defence_, DEFENCE); });
  always(ApplicationCMD::GC_DETAIL_BLOC, &BlocBattleDialog::show);
  always(ApplicationCMD::ROLE_END, [this] {
    detail_ = nullptr;
    inspiring_->setVisible(false);
    refilling_->setVisible(false);
  });
}

void BlocBattleDialog::show(const Ptr<BlocDetailData>& detail, int recommend) {
  detail_ = detail;
  const BlocInfoData& bloc = *detail->bloc;
  exp_->setText(NumberFormatter::formatRound(bloc.rewardExp));
  price_->setCapital(CapitalType::TYPE_GOLD_CHARGE, detail->startGold);
  heros_->setRange(0, std::max(bloc.maxHeroSize, 1));
  heros_->setValue(bloc.maxHeroSize > 0 ? bloc.curHeroSize : 0);
  heros_->setStateText(textOf(bloc.curHeroSize) + "/" + textOf(bloc.maxHeroSize));
  morale_->setText(detail->inspireDesc);
  inspiring_->setVisible(detail->inspire <= 0);
  inspirePrice_->setCapital(CapitalType::TYPE_GOLD_CHARGE, detail->inspireGold);
  const bool canRefill = detail->addHp <= 0;
  troops_->setText(textOf(bloc.curHp) + "/" + textOf(bloc.totalHp) +
                   (canRefill ? "" : localText("bloc.haoling")));
  refilling_->setVisible(canRefill && bloc.curHp < bloc.totalHp);
  refillPrice_->setCapital(CapitalType::TYPE_GOLD_CHARGE, detail->addHpGold);
  best_->setPosition((recommend == 1 ? defence_ : quick_)->position() - Point{106, 36});
  best_->setVisible(true);
}

void BlocBattleDialog::start(const Ptr<GButton>& pressed, int type) {
  if (!detail_) return;
  payOrAsk(*pressed, detail_->startGold, ConsumeType::BLOC_START, [this, type] {
    BlocCGMessage::CG_EXPEDITION_BATTLE(BattleModelLocator::getInstance().countryBattleCityID,
                                        type);
    hide();
  });
}

void BlocAlertWindow::initialize() {
  TextureWindow::initialize();
  march_ = add(make<MarchBanner>(Point{900, 220}, image("jt-wz")), {0, 80});
  setViewPort(Rect{0, 0, 900, 380});
}

void BlocAlertWindow::onOpen() {
  constexpr Time SHOWN = 5s;
  march_->ride(whileShown(), SHOWN);
  Loop::clock().after(whileShown(), SHOWN, [this] { hide(); });
}
