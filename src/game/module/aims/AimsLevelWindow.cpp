#include "game/module/aims/AimsLevelWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/GButton.h"
#include "game/constant/UINameType.h"
#include "platform/data/Numbers.h"

class AimsLevelWindow::AwardLevelItemRender final : public AimItem {
 public:
  using AimItem::AimItem;

 protected:
  void initialize() override {
    AimItem::initialize();
    ground_ = add(::image("namebg", {130, 32}), {296, 35});  // red words need a dark one
    state_ = add(label("black-20", "", {.maxWidth = 120}), {320, 38});
  }
  void show(AimInfoData* aim) override {
    AimItem::show(aim);
    if (aim) claim_->setName(UINameType::BUTTON_AIM_CLAIM + ("_" + textOf(aim->target)));
    const bool isDone = aim && isReached(*aim);
    state_->setText(localText(isDone ? "AimsLevel.finishstate" : "AimsLevel.unfinishstate"));
    ground_->setVisible(!isDone);
    state_->setColor(isDone ? ColorUtil::LABEL_NORMAL : ColorUtil::RED);
  }

 private:
  Ptr<Node> ground_;
  Ptr<GLabel> state_;
};

void AimsLevelWindow::initialize() {
  TabWindow::initialize();
  aims_ = add(list<AwardLevelItemRender>({880, 480}, vertical(4), 880.f, &level_), {28, 10});
  aims_->setSelects(ListView::Selects::Nothing);
  PlayerModelLocator::instance().bind(&PlayerModelLocator::level, this, [this](int level) {
    level_.reached = level;
    for (int row = 0; row < aims_->all().size(); ++row) aims_->all().redraw(row);
  });
  always(ApplicationCMD::GC_AIM_LEVEL, &AimsLevelWindow::fill);
  always(ApplicationCMD::GC_AIM_LEVEL_UPDATE, &AimsLevelWindow::update);
}

void AimsLevelWindow::fill(const List<AimInfoData>& aims) { aims_->fill(aims, Select::None); }

void AimsLevelWindow::update(int aimId, int getPrize) {
  aims_->change(aimId, &AimInfoData::id, [=](AimInfoData& aim) { aim.getPrize = getPrize; });
}

void AimsLevelWindow::onClose() { aims_->reset(); }
