#include "game/module/roster/HeroQuickExchangeEquip.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/GHerosSelector.h"
#include "game/net/protocol/Item.h"
#include "platform/control/CheckBox.h"

namespace {

constexpr float WIDTH = 620, HEIGHT = 560;
constexpr struct {
  const char* key;
  bool isOnAtFirst;
} EXCHANGED[] = {{"Dianjiang.equip", true},
                 {"Dianjiang.shipin", true},
                 {"Dianjiang.fujiang", false},
                 {"Dianjiang.qiling", false},
                 {"Dianjiang.xingtu", false}};

}  // namespace

HeroQuickExchangeEquip::HeroQuickExchangeEquip()
    : Dialog(localText("Dianjiang.exchangeEquipBtn"), WIDTH, HEIGHT) {}

void HeroQuickExchangeEquip::initialize() {
  Dialog::initialize();
  const auto row = [this](const char* title, GHerosSelector::Kind kind, float y) {
    add(label("black-bf-22", localText(title)), {36, y});
    return add(make<GHerosSelector>(kind, GHerosSelector::Selects::One,
                                    GHerosSelector::Checks::Shown, GHerosSelector::Fills::Later),
               {36, y + 31});
  };
  fighting_ = row("common.fightingHeros", GHerosSelector::Kind::Fighting, 66);
  waiting_ = row("common.waitingHeros", GHerosSelector::Kind::Waiting, 220);
  const auto leave = [this](GHerosSelector& from, GHerosSelector& other) {
    from.heroList().on(CHANGED, this, [&from, &other] {
      if (from.selectedItem()) other.selectNone();
    });
  };
  leave(*fighting_, *waiting_);
  leave(*waiting_, *fighting_);
  for (int i = 0; i < KINDS; ++i) {
    constexpr int IN_ROW = 3;
    const Point at{36 + 188 * static_cast<float>(i % IN_ROW),
                   374 + 46 * static_cast<float>(i / IN_ROW)};
    kinds_[i] = add(make<CheckBox>(), at);
    kinds_[i]->setSelected(EXCHANGED[i].isOnAtFirst);
    kinds_[i]->setText(localText(EXCHANGED[i].key));
    kinds_[i]->setTextFormat(
        StyleManager::textFormat("black-20", {.color = ColorUtil::LABEL_NORMAL}));
  }
  add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Dianjiang.startExchange")),
      {(WIDTH - 152) / 2, HEIGHT - 74})
      ->on(TRIGGERED, this, &HeroQuickExchangeEquip::exchange);
}

void HeroQuickExchangeEquip::onData() {
  hero_ = *data<Ptr<UserHeroData>>();
  const auto isOther = [hero = hero_](const UserHeroData& other) { return &other != hero.get(); };
  waiting_->setValidPredicate(isOther);
  fighting_->setValidPredicate(isOther);
  waiting_->selectNone();
  if (fighting_->selectFirstValidItem() < 0) waiting_->selectFirstValidItem();
}

void HeroQuickExchangeEquip::exchange() {
  auto other = fighting_->selectedItem();
  if (!other) other = waiting_->selectedItem();
  if (!other) return;
  int bits = 0;
  for (int i = 0; i < KINDS; ++i) bits |= kinds_[i]->isSelected() ? 1 << i : 0;
  ItemCGMessage::CG_QUICK_BATCH_SWAP_ITEMS(hero_->heroUUID, other->heroUUID, bits);
  hide();
}
