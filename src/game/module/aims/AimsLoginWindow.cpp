#include "game/module/aims/AimsLoginWindow.h"

#include "game/component/common/HeroScene.h"
#include "game/component/common/ScrollText.h"

void AimsLoginWindow::initialize() {
  TabWindow::initialize();
  heading(*this, "AimsLogin.introduceLabel", {24, 10}, 276);
  scene_ = add(make<HeroScene>(Point{276, 430}, "20023", Rect{20, 116, 236, 330}), {24, 60});
  desc_ = add(make<ScrollText>(Point{252, 420}), {36, 62});
  aims_ = add(list<AimItem>({600, 480}, vertical(4), 600.f, &days_), {314, 10});
  aims_->setSelects(ListView::Selects::Nothing);
  always(ApplicationCMD::GC_AIM_SIGN, &AimsLoginWindow::fill);
  always(ApplicationCMD::GC_AIM_SIGN_UPDATE, &AimsLoginWindow::update);
}

void AimsLoginWindow::fill(int signTimes, const std::string& desc, const List<AimInfoData>& aims) {
  days_.reached = signTimes;
  desc_->setText(desc);
  scene_->makeRoom(*desc_);
  aims_->fill(aims, Select::None);
}

void AimsLoginWindow::update(int aimId, int getPrize) {
  aims_->change(aimId, &AimInfoData::id, [=](AimInfoData& aim) { aim.getPrize = getPrize; });
}

void AimsLoginWindow::onClose() {
  desc_->setText("");
  aims_->reset();
}
