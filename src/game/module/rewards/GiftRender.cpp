/*
 * Shows one pack as a row with a chest, two texts and one of two buttons that share a place.
 * Pressing the green button records the claim under the pack's id in a map that belongs to the
 * window, and show() looks up the same id once the pack is claimed. The claim therefore follows
 * the pack, not the row.
 */
#include "game/module/rewards/GiftRender.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"

void GiftRender::initialize() {
  SimpleListItem::initialize();
  chest_ = add(image("4/gift_icon"), {16, 5});
  title_ = add(label("black-22", "",
                     {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 220}),
               {92, 4});
  contents_ =
      add(label("black-20", "",
                {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = 390}),
          {322, 4});
  for (const auto& text : {title_, contents_}) {
    text->setMaxHeight(SIZE.y - 8);
    text->setShrinks(true);
  }
  const Point place{SIZE.x - 168, 12};
  claim_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("gift.btnGet")), place);
  claim_->on(TRIGGERED, this, [this] {
    const std::string& id = data()->id;
    // The entry is made on first use of the id.
    awaited_[id].claim(*claim_, PrizeCGMessage::CG_GET_PRIZE(id), ApplicationCMD::GC_GET_PRIZE);
  });
  claimed_ = add(button(StyleManager::STYLE_BUTTON_YELLOW, localText("gift.btnHaveGot")), place);
  claimed_->setEnabled(false);
}

void GiftRender::show(PrizeInfoData* prize) {
  // A missing pack and one with an empty id are treated alike: blank texts, no chest, no button.
  const bool isThere = prize && !prize->id.empty();
  title_->setText(isThere ? prize->title : "");
  contents_->setText(isThere ? prize->prizeDesc : "");
  claim_->setVisible(isThere && prize->status == CLAIMABLE);
  claimed_->setVisible(isThere && prize->status == CLAIMED);
  chest_->setVisible(isThere);
  if (claim_->visible()) chest_->setTexture(StyleManager::texture("4/gift_icon"));
  if (claimed_->visible()) chest_->setTexture(StyleManager::texture("4/gift_icon_open"));
  // This runs whenever a claimed pack is shown, not just after a press, so packs claimed earlier
  // get an entry too.
  if (claimed_->visible())
    awaited_[prize->id].arrive(*chest_, {CapitalType::getIcon(CapitalType::TYPE_ITEM)},
                               {.count = 22, .height = 140});
}
