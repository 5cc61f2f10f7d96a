#include "game/module/court/PoliticsWindow.h"

#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/common/Payment.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ConsumeType.h"
#include "game/net/protocol/Shared.h"

void PoliticsDetails::initialize() {
  constexpr Point SIZE{348, 150};
  Button::initialize();
  setSkin(State::Up, image("windowBox2", SIZE));
  setSize(SIZE.x, SIZE.y);
  head_ = add(make<GIcon>(Point{82, 82}), {14, 14});
  name_ = add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 228}), {108, 8});
  name_->setMaxHeight(54);
  name_->setShrinks(true);
  reward_ = add(label("black-20", "", {.color = ColorUtil::GREEN, .maxWidth = 228}), {108, 60});
  reward_->setShrinks(true);
  adopt_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Politics.btnTkAdv")), {182, 90});
  adopt_->setTouchable(false);  // a tap anywhere adopts it
  on(TRIGGERED, this, &PoliticsDetails::adopt);
  setWary();  // the next affair has come by then
  setData(nullptr);
}

void PoliticsDetails::setData(const Ptr<PoliticesEventInfo>& proposal) {
  proposal_ = proposal;
  setEnabled(proposal != nullptr);
  adopt_->setEnabled(proposal != nullptr);
  head_->setSource(proposal ? ResourcePath::getHeroHeadImage(proposal->icon) : "");
  name_->setText(proposal ? proposal->name : "");
  reward_->setText({});
  if (!proposal) return;
  reward_->setText(
      CapitalType::getName(proposal->bonusType) + " +" +
      NumberFormatter::formatRound(proposal->amount) +
      (proposal->gold == 0
           ? ""
           : StringUtil::substitute(localText("Politics.politicesEventInfo"), proposal->gold)));
}

void PoliticsDetails::adopt() {
  if (!proposal_) return;
  const int id = proposal_->eventId;
  if (proposal_->gold > 0) {
    return pay(*this, ConsumeType::ADOPT_EVENT, {id},
               {.isStillThere = [this, id] { return proposal_ && proposal_->eventId == id; },
                .until = ApplicationCMD::GC_ADOPT_EVENT});
  }
  awaitAnswer(*this, PoliticsCGMessage::CG_ADOPT_EVENT(id), ApplicationCMD::GC_ADOPT_EVENT);
}

void PoliticsWindow::initialize() {
  TextureWindow::initialize();
  add(image("dialogBg", {830, 520}));
  picture_ = add(make<GIcon>(Point{710, 216}), {60, 22});
  add(make<ColorBox>(710.f, 72.f, rgb(0x000000)), {60, 166})->setAlpha(0.5f);
  name_ = add(label("black-22", "", {.color = ColorUtil::WHITE, .maxWidth = 678}), {76, 170});
  name_->setMaxHeight(64);
  name_->setShrinks(true);
  affairs_ = add(make<SimpleLabel>(localText("Politics.lblZw")), {60, 256});
  loyalty_ = add(make<SimpleLabel>(localText("Politics.lblMz")), {424, 256});
  gift_ =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Politics.btnAcpRvt")), {618, 247});
  gift_->on(TRIGGERED, this, [this] {
    awaitAnswer(*gift_, PoliticsCGMessage::CG_GIVE_LOYAL_REWARD(), ApplicationCMD::GC_UPDATE_LOYAL);
  });
  gift_->setVisible(false);
  left_ = add(make<PoliticsDetails>(), {60, 306});
  right_ = add(make<PoliticsDetails>(), {422, 306});
  addCloseButton("close", {776, -14});
  setViewPort(Rect{0, 0, 830, 520});
  always(ApplicationCMD::GC_UPDATE_EVENT_INFO, &PoliticsWindow::show);
  always(ApplicationCMD::ROLE_END, [this] {
    left_->setData(nullptr);
    right_->setData(nullptr);
    gift_->setVisible(false);
  });
  always(ApplicationCMD::GC_ADOPT_EVENT, [this](const List<BonusInfoData>& bonuses) {
    tell(bonuses);
    if (isOpen()) PoliticsCGMessage::CG_REQUEST_EVENT_INFO();
  });
  always(ApplicationCMD::GC_UPDATE_LOYAL,
         [this](int loyalty, int maxLoyalty, const List<BonusInfoData>& bonuses) {
           showLoyalty(loyalty, maxLoyalty);
           tell(bonuses);
         });
}

// From the stage: with the last affair the window goes.
void PoliticsWindow::tell(const List<BonusInfoData>& bonuses) {
  std::string lines;
  for (const auto& bonus : bonuses) {
    lines += (lines.empty() ? "" : "\n") + CapitalType::getName(bonus->bonusType) + " +" +
             NumberFormatter::formatRound(bonus->bonusValue);
  }
  if (!lines.empty()) TipManager::bubble(lines, nullptr, {.size = 25});
}

void PoliticsWindow::showLoyalty(int loyalty, int maxLoyalty) {
  loyalty_->setText(textOf(loyalty) + "/" + textOf(maxLoyalty));
  loyalty_->setVisible(loyalty != maxLoyalty);
  gift_->setVisible(loyalty == maxLoyalty);
}

void PoliticsWindow::show(const PoliticsGCMessage::GC_UPDATE_EVENT_INFO& affair) {
  picture_->setSource(ResourcePath::getPoliticsImage(affair.backgroundIcon));
  affairs_->setText(textOf(affair.politicsAmount) + "/" + textOf(affair.politicsMaxAmount));
  showLoyalty(affair.loyalty, affair.maxLoyalty);
  name_->setText(affair.name);
  left_->setData(affair.events.empty() ? nullptr : affair.events[0]);
  right_->setData(affair.events.size() < 2 ? nullptr : affair.events[1]);
}
