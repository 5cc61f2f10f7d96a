#include "game/module/supreme/SupremeResultWindow.h"

#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/SupremeModelLocator.h"
#include "game/component/common/Burst.h"
#include "game/constant/CapitalType.h"
#include "game/constant/SupremeType.h"

using namespace SupremeType;

void SupremeResultWindow::initialize() {
  SupremeDialogBase::initialize();
  groupImagesContainer->removeAll();
  redWon_ = groupImagesContainer->add(make<Container>());
  addBanners(*redWon_, "supreme_red_won", "supreme_blue_failed");
  blueWon_ = groupImagesContainer->add(make<Container>());
  addBanners(*blueWon_, "supreme_red_failed", "supreme_blue_won");
  verdict_ = add(make<Picture>());
  coupons_ = addLine(dialogHeight() - 60, ColorUtil::LABEL_TITLE);
  coupons_->setMarkup(true);
}

void SupremeResultWindow::onData() {
  const auto* panel = data<Panel>();
  if (!showContestants(panel->contestants)) return;
  contestPanelType_ = panel->contestPanelType;
  showWinner(panel->winner);
  const bool hasCheered = std::any_of(panel->contestants.begin(), panel->contestants.begin() + 2,
                                      [&](const auto& contestant) {
                                        return contestant->nodeId == panel->winner &&
                                               contestant->cheersState == CHEERSSTATE_HAS_CHEERS;
                                      });
  coupons_->setText(hasCheered && panel->coupon > 0
                        ? StringUtil::substitute(localText("Supreme.addCoupon"),
                                                 NumberFormatter::formatRound(panel->coupon))
                        : "");
}

void SupremeResultWindow::onOpen() {
  if (coupons_->text().empty()) return;
  burst(*verdict_, {"star_selected", CapitalType::getIcon(CapitalType::TYPE_COUPON)},
        {.sound = SoundType::SOUND_TASKCOMPLETE});
}

void SupremeResultWindow::showWinner(int winner) {
  const auto place = SupremeModelLocator::instance().getParticipantInfoDataById(winner);
  const bool hasRedWon = place && place->group == GROUP_RED;
  const bool hasBlueWon = place && place->group == GROUP_BLUE;
  redWon_->setVisible(hasRedWon);
  blueWon_->setVisible(hasBlueWon);
  verdict_->setVisible(hasRedWon || hasBlueWon);
  if (!verdict_->visible()) return;
  verdict_->setTexture(StyleManager::texture(hasRedWon ? "10/redWin" : "10/blueWin"));
  verdict_->setPosition({(dialogWidth() - verdict_->width()) / 2, LOWER + 8});
}

// After the player's own match the tournament begins anew with its next phase.
void SupremeResultWindow::closeDialog() {
  const bool isOver = contestPanelType_ == ENTER_PANEL_BATTLE_OVER;
  hide();
  if (!isOver) return;
  SupremeModelLocator::closeSupremeScreen();
  SupremeModelLocator::enterPortal();
}
