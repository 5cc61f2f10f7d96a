/*
 * Shows a hero's reward as a card whose state decides the button, the stamp and the colour of the
 * head. Claims are kept under the card's index(), which is also what the server is sent. The cards
 * must therefore stand in the server's order, or a press would claim another reward.
 */
#include "game/module/rewards/ReWardItem.h"

#include "framework/model/Data.h"
#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/CapitalType.h"

void ReWardItem::initialize() {
  constexpr float HEAD = 96, MARGIN = 8;
  SimpleListItem::initialize();
  add(image("4/reward_head_bg", {SIZE.x - 2 * MARGIN, 160}), {MARGIN, MARGIN});
  head_ = add(icon("", {HEAD, HEAD}), {(SIZE.x - HEAD) / 2, 40});
  stamp_ = add(image("4/tag_ylq"));
  stamp_->setPosition({(SIZE.x - stamp_->width()) / 2, 108});
  add(image("4/reward_name_bg", {SIZE.x - 2 * MARGIN, 34}), {MARGIN, 168});
  name_ = add(label("black-22", "",
                    {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = SIZE.x - 20}),
              {10, 170});
  name_->setShrinks(true);
  gold_ =
      add(make<SimpleLabel>(
              "", SimpleLabelLook{.maxWidth = SIZE.x, .align = Align::Center, .style = "black-30"}),
          {0, 208});
  claim_ = add(button(StyleManager::STYLE_BUTTON_GREEN, ""), {(SIZE.x - 152) / 2, 256});
  claim_->on(TRIGGERED, this, [this] {
    // The awaited answer is the message for the whole panel, not one for this card.
    prizes_[index()].claim(*claim_, EngageCGMessage::CG_REWARD_CLEARANCE(index()),
                           ApplicationCMD::GC_CLEARANCE_PANEL);
  });
}

void ReWardItem::show(ClearanceInfoData* reward) {
  if (!reward) return;
  head_->setSource(ResourcePath::getHeroHeadImage(textOf(reward->headId)));
  // Level 0 leaves the name alone; any other level is put into the localized pattern together with
  // the name.
  const int level = Data::parse(reward->extraInfo).integer("level");
  name_->setText(
      level == 0 ? reward->name
                 : StringUtil::substitute(localText("rewardWindow.level"), reward->name, level));
  gold_->setText("+" + NumberFormatter::formatRound(reward->count));
  gold_->setIcon(StyleManager::texture(CapitalType::getIcon(CapitalType::TYPE_GOLD_CHARGE)));
  showState(reward->state);
}

void ReWardItem::showState(int state) {
  // A state outside 0 to 2 leaves the button, stamp and head as they were.
  if (state < NOT_YET || state > CLAIMED) return;
  claim_->setText(localText(state == CLAIMED ? "rewardWindow.btnAcpYLQ" : "rewardWindow.btnAcpLQ"));
  // A reward not yet reached has the same text as a claimable one, but its button cannot be
  // pressed.
  claim_->setEnabled(state == CLAIMABLE);
  stamp_->setVisible(state == CLAIMED);
  // Set in both directions, so that a grey head gets its colour back when the state moves on.
  head_->setEffect(state == NOT_YET ? Effect::Grey : Effect::None);
  // Runs at each showing of a claimed card, whether or not the claim was made just now.
  if (state == CLAIMED) prizes_[index()].arrive(*head_, {"capital_1"});
}
