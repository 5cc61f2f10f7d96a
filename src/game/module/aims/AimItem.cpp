#include "game/module/aims/AimItem.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"

void AimItem::initialize() {
  SimpleListItem::initialize();
  target_ = add(label("black-20", "", {.color = ColorUtil::LABEL_TITLE, .maxWidth = width_ - 440}),
                {16, 38});
  rewards_ =
      add(list<PrizeItem<MultiBonus4ClientInfoData>>({250, 78}, horizontal(8)), {width_ - 420, 11});
  rewards_->setSelects(ListView::Selects::Nothing);
  stamp_ = add(image("4/aim_claimed"), {width_ - 244, 36});
  claim_ = add(button(StyleManager::STYLE_BUTTON_GREEN, ""), {width_ - 160, 26});
  claim_->on(TRIGGERED, this, [this] {
    const int id = data()->id;
    aims_.prizes[id].claim(*claim_, aims_.claim(id), aims_.answer);
  });
}

void AimItem::show(AimInfoData* aim) {
  const bool isOpen = aim && isReached(*aim), isClaimed = isOpen && aim->getPrize != 0;
  target_->setText(aim ? StringUtil::substitute(localText(aims_.goal), aim->target) : "");
  rewards_->fill(aim ? aim->rewards : List<MultiBonus4ClientInfoData>(), Select::None,
                 textOf(index()));
  rewards_->setEffect(isOpen ? Effect::None : Effect::Grey);
  stamp_->setVisible(isClaimed);
  claim_->setVisible(isOpen);
  claim_->setEnabled(!isClaimed);
  claim_->setText(localText(isClaimed ? "AimsLevel.btnHadAward" : "AimsLevel.btnAward"));
  if (isClaimed) aims_.prizes[aim->id].arrive(*claim_, picturesOf(aim->rewards));
}
