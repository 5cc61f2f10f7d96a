#include "game/module/aims/AimsWindows.h"

#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/common/Panels.h"
#include "game/component/item/ItemIcon.h"
#include "platform/data/Text.h"

namespace {

// A claim that the server has answered.
template <typename Aims>
void update(Aims& aims, int aimId, int getPrize) {
  for (int i = 0; i < aims.all().size(); ++i) {
    const auto aim = aims.all().at(i);
    if (aim->id != aimId) continue;
    aim->getPrize = getPrize;
    aims.all().redraw(i);
  }
}

}  // namespace

class IconItemRender final : public GListItemRenderer<MultiBonus4ClientInfoData> {
 protected:
  void initialize() override {
    GListItemRenderer::initialize();
    icon_ = add(make<ItemIcon>(Point{78, 78}, ItemIcon::Stars::None));
    amount_ =
        add(label("black-16", "", {.color = rgb(0xffffff), .align = Align::Right, .maxWidth = 72}),
            {0, 54});
  }
  void show(MultiBonus4ClientInfoData* reward) override {
    constexpr int CURRENCY = 1, ITEM = 2, HERO = 3;
    amount_->setText(reward && reward->amount > 1 ? NumberFormatter::formatRound(reward->amount)
                                                  : "");
    if (!reward || !isPlainName(reward->iconId)) return icon_->setSource("");
    switch (reward->prizeType) {
      case CURRENCY:
        return icon_->setSource(
            StyleManager::texture("capital_" + (reward->iconId == "2" ? "1" : reward->iconId)));
      case ITEM:
        return icon_->setSource(ResourcePath::getItemImage(reward->iconId));
      case HERO:
        return icon_->setSource(ResourcePath::getHeroHeadImage(reward->iconId));
    }
    icon_->setSource("");
  }

 private:
  Ptr<ItemIcon> icon_;
  Ptr<GLabel> amount_;
};

// A row with its rewards and the button that claims them.
class AwardItemRender : public SimpleListItem<AimInfoData> {
 public:
  AwardItemRender(float width, bool (*request)(int aimId))
      : SimpleListItem({width, 100}), width_(width), request_(request) {}

 protected:
  void initialize() override {
    SimpleListItem::initialize();
    target_ =
        add(label("black-20", "", {.color = rgb(0xffe377), .maxWidth = width_ - 440}), {16, 38});
    rewards_ = add(list<IconItemRender>({250, 78}, horizontal(8)), {width_ - 420, 11});
    rewards_->setSelects(ListView::Selects::Nothing);
    claim_ = add(button(StyleManager::STYLE_BUTTON_GREEN, ""), {width_ - 160, 26});
    claim_->on(TRIGGERED, this, [this] {
      if (data()) request_(data()->id);
    });
  }
  void showAim(const AimInfoData* aim, const char* target, bool isReached) {
    target_->setText(aim ? StringUtil::substitute(localText(target), aim->target) : "");
    rewards_->fill(aim ? aim->rewards : List<MultiBonus4ClientInfoData>(), Select::None);
    claim_->setVisible(aim && isReached);
    const bool isClaimed = aim && aim->getPrize != 0;
    claim_->setText(localText(isClaimed ? "AimsLevel.btnHadAward" : "AimsLevel.btnAward"));
    claim_->setEnabled(!isClaimed);
  }

 private:
  float width_;
  bool (*request_)(int aimId);
  Ptr<GLabel> target_;
  Ptr<GList<IconItemRender>> rewards_;
  Ptr<GButton> claim_;
};

class AwardLoginItemRender final : public AwardItemRender {
 public:
  AwardLoginItemRender() : AwardItemRender(600, &AimCGMessage::CG_AIM_SIGN_REWARD) {}

 protected:
  void show(AimInfoData* aim) override {
    showAim(aim, "AimsLogin.loginLabel", aim && aim->target <= AimsLoginWindow::loginTimes);
  }
};

class AwardLevelItemRender final : public AwardItemRender {
 public:
  AwardLevelItemRender() : AwardItemRender(880, &AimCGMessage::CG_AIM_LEVEL_REWARD) {}

 protected:
  void initialize() override {
    AwardItemRender::initialize();
    state_ = add(label("black-20", "", {.maxWidth = 120}), {320, 38});
  }
  void show(AimInfoData* aim) override {
    const bool isReached = aim && aim->target <= PlayerModelLocator::instance().level;
    showAim(aim, "AimsLevel.introLabel", isReached);
    state_->setText(localText(isReached ? "AimsLevel.finishstate" : "AimsLevel.unfinishstate"));
    state_->setColor(isReached ? rgb(0xf0e1b6) : rgb(0xff0000));
  }

 private:
  Ptr<GLabel> state_;
};

void AimsLoginWindow::initialize() {
  TabWindow::initialize();
  add(image("zy_biaoti", {262, 40}), {10, 10});
  add(label("black-22", localText("AimsLogin.introduceLabel"),
            {.color = rgb(0xffe377), .align = Align::Center, .maxWidth = 262}),
      {10, 16});
  area_ = add(make<ScrollArea>(), {20, 62});
  area_->setSize(242, 430);
  area_->setScrolling(ScrollArea::Scrolls::Never, ScrollArea::Scrolls::WhenLarger);
  desc_ = area_->inside().add(label("black-20", "", {.color = rgb(0xf0e1b6), .maxWidth = 242}));
  desc_->setMarkup(true);
  aims_ = add(list<AwardLoginItemRender>({600, 490}, vertical(4)), {284, 10});
  aims_->setSelects(ListView::Selects::Nothing);
  always(ApplicationCMD::GC_AIM_SIGN, &AimsLoginWindow::fill);
  NResponder::add(ApplicationCMD::GC_AIM_SIGN_UPDATE, this,
                  [this](int aimId, int getPrize) { update(*aims_, aimId, getPrize); });
}

void AimsLoginWindow::fill(int signTimes, const std::string& desc, const List<AimInfoData>& aims) {
  desc_->setText(desc);
  loginTimes = signTimes;
  aims_->fill(aims, Select::None);
}

void AimsLoginWindow::onClose() {
  TabWindow::onClose();
  loginTimes = 0;
  desc_->setText("");
  aims_->reset();
}

void AimsLevelWindow::initialize() {
  TabWindow::initialize();
  aims_ = add(list<AwardLevelItemRender>({880, 490}, vertical(4)), {8, 10});
  aims_->setSelects(ListView::Selects::Nothing);
  NResponder::add(ApplicationCMD::GC_AIM_LEVEL, this,
                  [this](const List<AimInfoData>& aims) { aims_->fill(aims, Select::None); });
  NResponder::add(ApplicationCMD::GC_AIM_LEVEL_UPDATE, this,
                  [this](int aimId, int getPrize) { update(*aims_, aimId, getPrize); });
}

void AimsLevelWindow::onClose() {
  TabWindow::onClose();
  aims_->reset();
}
