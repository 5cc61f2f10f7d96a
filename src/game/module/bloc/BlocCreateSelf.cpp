#include "game/module/bloc/BlocCreateSelf.h"

#include "framework/model/Data.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/Payment.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ClockType.h"
#include "game/constant/ConsumeType.h"
#include "game/module/bloc/BlocRender.h"
#include "platform/display/Touch.h"

void BlocCreateSelf::initialize() {
  Container::initialize();
  add(image("item_up", SIZE, {20, 20, 20, 20}));
  selected_ = add(image("item_selected", SIZE, {20, 20, 20, 20}));

  founding_ = add(make<Container>());
  desc_ = founding_->add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 436}),
                         {18, 14});
  desc_->setMarkup(true);
  price_ = founding_->add(make<SimpleLabel>(), {10, 122});
  withItem_ = founding_->add(label("black-20", "", {.color = ColorUtil::GREEN, .maxWidth = 280}),
                             {18, 122});
  create_ = founding_->add(
      button(StyleManager::STYLE_BUTTON_GREEN, localText("bloc.btnLabelCreate")), {286, 106});
  create_->setEnabled(false);
  create_->on(TRIGGERED, this, &BlocCreateSelf::create);

  founded_ = add(make<Container>());
  face_ = founded_->add(make<BlocFace>(), {12, 14});
  exp_ = founded_->add(make<SimpleLabel>(localText("bloc.rewardExp")), {18, 100});
  time_ = boxedCountdown(*founded_, {16, 130});
  dismiss_ = founded_->add(
      button(StyleManager::STYLE_BUTTON_YELLOW, localText("bloc.btnLabelDismiss")), {286, 106});
  dismiss_->on(TRIGGERED, this, &BlocCreateSelf::dismiss);
  on(TOUCHED, this, [this](Touch& touch) {
    const bool isButton =
        dismiss_->isInside(*touch.target()) || touch.target()->isInside(*dismiss_);
    if (touch.phase() != Phase::Ended || !bloc_ || isButton || !touch.isOver(*this)) return;
    raise(BLOC_CHOSEN);
  });
  clearPanel();
  NResponder::add(ApplicationCMD::GC_RESPONSE_PANEL, this, &BlocCreateSelf::showPanel);
}

void BlocCreateSelf::clearPanel() {
  bloc_ = nullptr;
  founding_->setVisible(false);
  founded_->setVisible(false);
  setSelected(false);
}

void BlocCreateSelf::setSelected(bool selected) { selected_->setVisible(selected); }

void BlocCreateSelf::showPanel(const BlocGCMessage::GC_RESPONSE_PANEL& panel) {
  gold_ = panel.gold;
  freeAmount_ = panel.freeCreateAmount;
  freeItemID_ = Data::parse(panel.extraInfo).integer("freeItemId");
  desc_->setText(panel.desc);
  create_->setEnabled(panel.open == 1);
  showPrice();
}

void BlocCreateSelf::showPrice() {
  constexpr int BAG = 1;
  freeItems_ = freeItemID_ > 0 ? ItemModelLocator::instance().getItemNumberByTemplateIdAndBagId(
                                     freeItemID_, BAG)
                               : 0;
  price_->setCapital(CapitalType::TYPE_GOLD_CHARGE, gold_);
  price_->setVisible(freeItems_ == 0);
  withItem_->setText(
      freeItems_ == 0 ? "" : StringUtil::substitute(localText("bloc.createUseItem"), freeItems_));
}

void BlocCreateSelf::updateSelfData(const Ptr<BlocInfoData>& bloc) {
  bloc_ = bloc;
  founding_->setVisible(!bloc);
  founded_->setVisible(bloc != nullptr);
  if (!bloc) {
    setSelected(false);
    return showPrice();
  }
  face_->setBloc(*bloc);
  exp_->setText(NumberFormatter::formatRound(bloc->rewardExp));
  TimerManager::addClock(ClockType::CLOCK_BLOC_OUTTIME, std::max(bloc->leftTime, 0));
  time_->setClock(ClockType::CLOCK_BLOC_OUTTIME);
}

void BlocCreateSelf::create() {
  if (freeAmount_ > 0 || gold_ == 0 || freeItems_ > 0) {
    return awaitAnswer(*create_, BlocCGMessage::CG_CREATE_BLOC(), ApplicationCMD::GC_UPDATE_BLOC);
  }
  pay(*create_, ConsumeType::BLOC_CREATE, {},
      {.onPaid = [] { BlocCGMessage::CG_CREATE_BLOC(); }, .until = ApplicationCMD::GC_UPDATE_BLOC});
}

void BlocCreateSelf::dismiss() {
  TipManager::ask(localText("bloc.dialogDisMissTip"), [this] {
    if (!bloc_) return;
    awaitAnswer(*dismiss_, BlocCGMessage::CG_DISMISS_BLOC(bloc_->blocId),
                ApplicationCMD::GC_DISMISS_BLOC);
  });
}
