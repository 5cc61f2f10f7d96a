/*
 * Fills one card with a day's reward, or with the reward for the whole run, and runs its button.
 * show writes the texts, then showState chooses the marks and the button, and showReward the icon.
 * A press leads to the recharge window or files a claim under realDay in the shared prizes_; when
 * that day is shown as claimed, the claim is settled from there.
 */
#include "game/module/recharge/KeepreChangeItem.h"

#include "framework/model/Data.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/component/item/ItemIcon.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Continuerecharge.h"

using namespace KeepRechargeState;

void KeepreChangeItem::initialize() {
  SimpleListItem::initialize();
  frame_ = add(image("4/item_selected1", SIZE));
  const auto line = [this](const char* style, Color color, float y) {
    const auto made =
        add(label(style, "", {.color = color, .align = Align::Center, .maxWidth = SIZE.x - 36}),
            {18, y});
    made->setShrinks(true);
    return made;
  };
  title_ = line("black-22", ColorUtil::LABEL_TITLE, 12);
  description_ = line("black-20", ColorUtil::LABEL_NORMAL, 44);
  add(image("4/item_light", {176, 176}), {5, 62});
  icon_ = add(make<ItemIcon>(Point{104, 104}, ItemIcon::Stars::Small, ItemIcon::Count), {41, 98});
  // Both marks end 8 short of the right edge, in the same place; showState never shows them
  // together.
  const auto mark = [this](const char* picture) {
    const auto made = add(image(picture));
    made->setPosition({SIZE.x - made->width() - 8, 74});
    return made;
  };
  reached_ = mark("4/dacheng");
  missed_ = mark("4/guqi");
  name_ = line("black-24", ColorUtil::WHITE, 216);
  button_ = add(button(StyleManager::STYLE_BUTTON_GREEN, ""), {17, 264});
  button_->on(TRIGGERED, this, &KeepreChangeItem::press);
}

void KeepreChangeItem::show(KeepRechangeItemData* day) {
  if (!day) return;
  name_->setText(day->name());
  title_->setText(day->isForAll()
                      ? localText("KeepRecharge.allRewardDesc")
                      : localText("KeepRecharge.activity" + textOf(day->day) + "DayDesc"));
  // For the whole run, day holds the number of days negated, so -7 is written as 7.
  description_->setText(
      day->isForAll() ? StringUtil::substitute(localText("KeepRecharge.allCanGetDesc"), -day->day)
                      : localText("KeepRecharge.rechargeGoldGetDesc"));
  frame_->setVisible(day->isToday);
  showState(*day);
  showReward(*day);
  if (day->state == CLAIMED) prizes_[day->realDay()].arrive(*icon_, {pictureOf(*day->bonus)});
}

void KeepreChangeItem::showState(const KeepRechangeItemData& day) {
  // REACHED counts as over too: no more recharging is wanted, though the reward is still to be
  // claimed.
  const bool isOver = day.state == REACHED || day.state == CLAIMED || day.state == MISSED;
  reached_->setVisible(day.state == REACHED || day.state == CLAIMED);
  missed_->setVisible(day.state == MISSED && !day.isForAll());
  button_->setEnabled(day.state == REACHED || (!isOver && day.isToday));
  // The first match wins, so the order matters. A day still open today offers recharging before
  // isForAll is asked, and a missed whole run reads "canGetRewardBtn" on a button that is
  // disabled.
  const char* words = day.state == CLAIMED     ? "hasGetRewardBtn"
                      : day.state == REACHED   ? "canGetRewardBtn"
                      : !isOver && day.isToday ? "canRechargeBtn"
                      : day.isForAll()         ? "canGetRewardBtn"
                      : day.state == MISSED    ? "canRechargeBtn"
                                               : "cannotRechargeBtn";
  button_->setText(localText(std::string("KeepRecharge.") + words));
  // This reads missed_ and so has to follow its setVisible above. A missed whole run bears no mark
  // and stays in colour.
  icon_->setEffect(missed_->visible() ? Effect::Grey : Effect::None);
}

void KeepreChangeItem::showReward(const KeepRechangeItemData& day) {
  constexpr int CURRENCY = 1;
  struct Goods {
    std::string icon;
    std::vector<int> specAttrs;  // as many as it has stars
    int count;
  };
  const Data extra = Data::parse(day.extraInfo);
  const int kind = day.bonus->bonusType, amount = day.bonus->bonusValue;
  if (extra.has("icon") && kind != CapitalType::TYPE_GOLD_CHARGE) {
    // The stars are passed on as the length of specAttrs, so 3 becomes three zeros. The clamp
    // comes before the cast, because a negative number would turn into a huge size.
    const int stars = std::clamp(extra.integer("star"), 0, 10);
    const Goods goods{extra.text("icon"), std::vector<int>(static_cast<std::size_t>(stars)),
                      amount};
    return icon_->setItem(&goods);
  }
  // With an icon entry, only TYPE_GOLD_CHARGE gets this far, and iconId then replaces the kind if
  // it is given.
  const int gold = extra.has("icon") ? extra.integer("iconId", kind) : kind;
  icon_->setPrize(CURRENCY, textOf(gold == CapitalType::TYPE_GOLD_GIFT ? 1 : gold), amount);
}

void KeepreChangeItem::press() {
  if (data()->state == OPEN) return WindowManager::setCurrentWindow(WindowType::WINDOW_RECHARGE);
  // The same realDay is the key in prizes_ and the day sent to the server; show uses it again to
  // find the claim.
  const int day = data()->realDay();
  prizes_[day].claim(*button_, ContinuerechargeCGMessage::CG_RECEIVE_CR_BONUS(day),
                     ApplicationCMD::GC_CR_BONUS_INFO);
}
