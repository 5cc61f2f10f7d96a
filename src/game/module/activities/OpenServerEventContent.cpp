/*
 * Shows one event's name, its description and a button for its reward, all set through setData. A
 * press starts a claim under the event's type in prizes_, and setData looks up the same type once
 * the reward is reported as taken, so the claims of several events are kept apart.
 */
#include "game/module/activities/OpenServerEventContent.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/component/common/Panels.h"
#include "game/component/common/ScrollText.h"
#include "game/constant/CapitalType.h"
#include "game/net/protocol/Intention.h"

void OpenServerEventContent::initialize() {
  constexpr float FIELD = 110, WIDTH = 462, DESC = 272;
  caption(*this, "ExcitingEventWindow.labelEventName", {8, 10});
  add(image("itemBox", {WIDTH, 48}), {FIELD, 0});
  name_ = add(label("black-24", "", {.color = ColorUtil::WHITE, .maxWidth = WIDTH - 32}),
              {FIELD + 16, 8});
  name_->setShrinks(true);
  caption(*this, "ExcitingEventWindow.labelEventContent", {8, DESC + 10});
  add(image("itemBox", {WIDTH, 130}), {FIELD, DESC});
  desc_ = add(make<ScrollText>(Point{WIDTH - 32, 110}, "black-22"), {FIELD + 16, DESC + 10});
  claim_ = add(button(StyleManager::STYLE_BUTTON_GREEN, ""), {FIELD + WIDTH / 2 - 76, SIZE.y - 49});
  claim_->on(TRIGGERED, this, [this] {
    // With no event shown there is nothing to claim, and prizes_ gets no entry for type 0.
    if (intentionType_ == 0) return;
    prizes_[intentionType_].claim(*claim_, IntentionCGMessage::CG_INTENTION_REWARD(intentionType_),
                                  ApplicationCMD::GC_INTENTION_DETAIL);
  });
  // Starts out empty in the usual way; state 0 also hides the button.
  setData(0, "", "", 0);
}

void OpenServerEventContent::setData(int intentionType, const std::string& name,
                                     const std::string& desc, int rewardState) {
  enum { SHOW_REWARD_HIDE, SHOW_REWARD_DISABLE, SHOW_REWARD_ABLE, SHOW_REWARD_COMPLETE };
  intentionType_ = intentionType;
  name_->setText(name);
  desc_->setText(desc);
  if (rewardState < SHOW_REWARD_HIDE || rewardState > SHOW_REWARD_COMPLETE) return;
  const bool isClaimed = rewardState == SHOW_REWARD_COMPLETE;
  // State 1 shows the button but doesn't let it be pressed, 2 lets it be pressed, and 3 shows it
  // disabled with its other caption.
  claim_->setVisible(rewardState != SHOW_REWARD_HIDE);
  claim_->setEnabled(rewardState == SHOW_REWARD_ABLE);
  claim_->setText(
      localText(isClaimed ? "ExcitingEventWindow.btnHasGot" : "ExcitingEventWindow.btnGet"));
  if (isClaimed)
    prizes_[intentionType].arrive(*claim_, {CapitalType::getIcon(CapitalType::TYPE_ITEM)});
}
