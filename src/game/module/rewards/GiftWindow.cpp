#include "game/module/rewards/GiftWindow.h"

#include "game/constant/ApplicationCMD.h"
#include "game/module/rewards/GiftRender.h"

void GiftWindow::initialize() {
  TabWindow::initialize();
  gifts_ = add(list<GiftRender>({GiftRender::SIZE.x, 470}, vertical(5)), {26, 10});
  gifts_->setSelects(ListView::Selects::Nothing);
}

void GiftWindow::onOpen() {
  whileOpen(ApplicationCMD::GC_PRIZE_LIST, &GiftWindow::fill);
  whileOpen(ApplicationCMD::GC_GET_PRIZE, [this](const std::string& id, int status) {
    gifts_->change(id, &PrizeInfoData::id,
                   [=](PrizeInfoData& prize) { prize.status = static_cast<short>(status); });
  });
  PrizeCGMessage::CG_PRIZE_LIST();
}

void GiftWindow::onClose() { gifts_->reset(); }

void GiftWindow::fill(const List<PrizeInfoData>& prizes) {
  constexpr std::size_t ROWS = 6;
  List<PrizeInfoData> shown;
  for (const int status : {GiftRender::CLAIMABLE, GiftRender::CLAIMED}) {
    std::ranges::copy_if(prizes, std::back_inserter(shown),
                         [=](const auto& prize) { return prize->status == status; });
  }
  while (shown.size() < ROWS) shown.push_back(std::make_shared<PrizeInfoData>());
  gifts_->fill(std::move(shown), Select::None);
}
