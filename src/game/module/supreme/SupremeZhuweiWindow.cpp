/*
 * Shows the two sides of a match, with a cheer button and a prize text for each. Panel data is
 * kept only if showContestants accepts it; the message and prizes then depend on both sides
 * together, each button on its own side. A press sends the match's id and the chosen side's node
 * id to the server, and the display waits for new data to change.
 */
#include "game/module/supreme/SupremeZhuweiWindow.h"

#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/SupremeType.h"
#include "game/module/supreme/SupremeInfoItem.h"

using namespace SupremeType;

namespace {
// The side picks the text: red at 0 and blue at 1, in step with contestants_ and the left and
// right columns.
constexpr const char* RISES[] = {"Supreme.redRised", "Supreme.blueRised"};
constexpr const char* WINS[] = {"Supreme.redWin", "Supreme.blueWin"};
}  // namespace

void SupremeZhuweiWindow::initialize() {
  SupremeDialogBase::initialize();
  words_ = addLine(LOWER + 20, ColorUtil::LABEL_NORMAL);
  for (std::size_t side = 0; side < cheers_.size(); ++side) {
    const float x = side == 0 ? LEFT : RIGHT;
    prizes_[side] = add(make<SimpleLabel>("", SimpleLabelLook{.maxWidth = SupremeInfoItem::WIDTH,
                                                              .align = Align::Center}),
                        {x, LOWER + 20});
    cheers_[side] = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Supreme.btnZhuwei")),
                        {x + (SupremeInfoItem::WIDTH - 152) / 2, dialogHeight() - 74});
    // side is captured by value, since the loop variable is gone by the time of a press.
    cheers_[side]->on(TRIGGERED, this, [this, side] { cheer(side); });
  }
}

void SupremeZhuweiWindow::onData() {
  const auto* panel = data<Panel>();
  // Returns before anything is stored, so refused data leaves the earlier id and contestants
  // together.
  if (!showContestants(panel->contestants)) return;
  currentId_ = panel->id;
  contestants_ = panel->contestants;
  showState(*panel);
  for (std::size_t side = 0; side < cheers_.size(); ++side) updateCheersButton(side);
}

// Needs contestants_ to be set already and to hold two entries, since it reads one for each side.
void SupremeZhuweiWindow::showState(const Panel& panel) {
  const bool isFinal = panel.roundBet != 0;
  const auto isAny = [&](int state) {
    return std::ranges::count(contestants_, state, &SupremeContestantInfoData::cheersState) > 0;
  };
  // One side whose cheerAble is not 1 is enough to close the whole match, and that message goes
  // before the others.
  const bool isClosed = std::ranges::any_of(
      contestants_, [](const auto& contestant) { return contestant->cheerAble != 1; });
  const bool canCheer = isAny(CHEERSSTATE_CAN_CHEERS), hasCheered = isAny(CHEERSSTATE_HAS_CHEERS);
  words_->setText(isClosed   ? localText(isFinal ? "Supreme.cannotZhuwei1" : "Supreme.cannotZhuwei")
                  : canCheer ? localText("Supreme.zhuweiDesc")
                             : "");
  for (std::size_t side = 0; side < prizes_.size(); ++side) {
    // Prizes stand at the same height as words_, whose messages belong to a closed match or an
    // open choice. Both cases are excluded here, so the texts do not overlap.
    prizes_[side]->setVisible(!isClosed && !canCheer && hasCheered);
    prizes_[side]->setTitle(localText((isFinal ? WINS : RISES)[side]));
    prizes_[side]->setText(
        StringUtil::substitute(localText("Supreme.cheersGetReward"),
                               NumberFormatter::formatRound(contestants_[side]->coupon)));
  }
}

void SupremeZhuweiWindow::updateCheersButton(std::size_t side) {
  const int state = contestants_[side]->cheersState;
  const bool hasCheered = state == CHEERSSTATE_HAS_CHEERS;
  // In any other state the button is hidden. After a cheer it stays with another caption, and
  // whether it can be pressed depends on cheerAble alone.
  cheers_[side]->setVisible(hasCheered || state == CHEERSSTATE_CAN_CHEERS);
  cheers_[side]->setText(localText(hasCheered ? "Supreme.btnHasZhuwei" : "Supreme.btnZhuwei"));
  cheers_[side]->setEnabled(contestants_[side]->cheerAble == 1);
}

void SupremeZhuweiWindow::cheer(std::size_t side) {
  // The id starts at -1 and the list empty, so a press before any accepted data sends nothing.
  if (currentId_ < 0 || contestants_.size() < 2) return;
  CrosssupremeclientCGMessage::CG_CROSS_SUPREME_CHEERS_PANEL(currentId_,
                                                             contestants_[side]->nodeId);
}
