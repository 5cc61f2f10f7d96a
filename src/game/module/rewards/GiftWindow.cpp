/*
 * Asks for the gifts on opening and lists the claimable ones above the claimed, leaving out other
 * statuses. The answer to a claim changes that one entry where it stands; the order is made anew
 * only with the next full list.
 */
#include "game/module/rewards/GiftWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/constant/ApplicationCMD.h"

namespace {

constexpr float HEIGHT = 470, GAP = 5;
constexpr Point MORE{700, 220};  // what fills the room below a few gifts

}  // namespace

void GiftWindow::initialize() {
  TabWindow::initialize();
  gifts_ = add(list<GiftRender>({GiftRender::SIZE.x, HEIGHT}, vertical(GAP), &awaited_), {26, 10});
  gifts_->setSelects(ListView::Selects::Nothing);
  more_ = add(make<Container>(), {(893 - MORE.x) / 2 + 24, 0});
  // It lies over the list's area and must not take touches from it.
  more_->setTouchable(false);
  more_->add(image("4/item_light", {MORE.y, MORE.y}), {(MORE.x - MORE.y) / 2, 0});
  more_->add(image("4/js-baoxiangda", {150, 150}), {(MORE.x - 150) / 2, 18});
  more_->add(label("black-22", localText("gift.more"),
                   {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = MORE.x}),
             {0, 176});
  more_->setVisible(false);
}

void GiftWindow::onOpen() {
  // Both handlers are in place before the request goes out.
  whileOpen(ApplicationCMD::GC_PRIZE_LIST, &GiftWindow::fill);
  whileOpen(ApplicationCMD::GC_GET_PRIZE, [this](const std::string& id, int status) {
    gifts_->change(id, &PrizeInfoData::id,
                   [=](PrizeInfoData& prize) { prize.status = static_cast<short>(status); });
  });
  PrizeCGMessage::CG_PRIZE_LIST();
}

void GiftWindow::onClose() { gifts_->reset(); }

void GiftWindow::fill(const List<PrizeInfoData>& prizes) {
  List<PrizeInfoData> shown;
  for (const int status : {GiftRender::CLAIMABLE, GiftRender::CLAIMED}) {
    std::ranges::copy_if(prizes, std::back_inserter(shown),
                         [=](const auto& prize) { return prize->status == status; });
  }
  // A row takes 74 + 5 = 79. Three gifts use 237 and leave 233, enough for the 220 of more_, which
  // lands at 10 + 237 + 6.5 = 253.5; four leave 154, and it is hidden.
  const float used = static_cast<float>(shown.size()) * (GiftRender::SIZE.y + GAP),
              room = HEIGHT - used;
  more_->setVisible(room >= MORE.y);
  more_->setY(10 + used + (room - MORE.y) / 2);
  // The list is moved away here, so its size has to be read before.
  gifts_->fill(std::move(shown), Select::None);
}
