#include "game/module/wash/WashDescPanel.h"

#include "framework/model/Data.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/EffectManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/SoundManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/model/UserHeroData.h"
#include "game/component/common/Payment.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/item/ItemIcon.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/UINameType.h"
#include "game/module/wash/WashSecretSkill.h"
#include "game/module/wash/WashWindow.h"

namespace {

constexpr float WIDTH = 472, ICON = 150, SKILLS = 236;
constexpr const char* EFFECT = "washEffect";

}  // namespace

void WashDescPanel::initialize() {
  add(image("windowBox2", {WIDTH, SKILLS}));
  add(image("4/wash_bg_dragon", {196, 196}), {8, 20});
  icon_ = add(make<ItemIcon>(Point{ICON, ICON}, ItemIcon::Stars::Large, ItemIcon::EmptyPicture),
              {31, 43});
  float y = 68;
  for (Skill& skill : skills_) {
    skill.name =
        add(label("black-22", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 164}), {212, y});
    skill.name->setShrinks(true);
    skill.risen = add(image("4/xl_jiantou"), {378, y});
    skill.value = add(
        label("black-22", "", {.color = ColorUtil::WHITE, .align = Align::Right, .maxWidth = 70}),
        {388, y});
    y += 50;
  }
  secret_ = add(make<WashSecretSkill>(Point{WIDTH, 64}), {0, SKILLS + 12});
  ways_[Free] = makeWay("EquipmentWindow.btnLabelFreeWash", Free);
  ways_[Free].button->setName(UINameType::BUTTON_WASH_FREE);
  ways_[Gold] = makeWay("EquipmentWindow.btnLabelGoldWash", Gold);
  ways_[Vip] = makeWay("EquipmentWindow.btnLabelVipWash", Vip);
  GameFuncModelLocator::instance().bind(&GameFuncModelLocator::vipWash, this, [this](bool isOpen) {
    const int shown = isOpen ? 3 : 2;
    const float step = 160, first = (WIDTH - step * static_cast<float>(shown) + 8) / 2;
    for (int i = 0; i < 3; ++i) {
      const float x = first + step * static_cast<float>(i);
      ways_[i].button->setX(x);
      ways_[i].count->setX(x + 76);
      ways_[i].price->setX(x + 76);
    }
    ways_[Vip].button->setVisible(isOpen);
    showCounters();
  });
}

WashDescPanel::Way WashDescPanel::makeWay(const char* key, Kind kind) {
  const SimpleLabelLook look{.align = Align::Center, .style = "black-20"};
  Way way{
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText(key)), {0, 416}),
      add(make<SimpleLabel>(localText("common.times"), look), {0, 376}),
      add(make<SimpleLabel>(CapitalType::getName(CapitalType::TYPE_GOLD_CHARGE), look), {0, 376})};
  way.button->setEnabled(false);
  way.button->on(TRIGGERED, this, [this, kind] { wash(kind); });
  return way;
}

Controls WashDescPanel::buttons() const {
  return {ways_[Free].button, ways_[Gold].button, ways_[Vip].button};
}

void WashDescPanel::updateWashData(const ItemGCMessage::GC_WASH_UPDATE& counters) {
  counters_ = counters;
  if (!washing_.isOn()) showCounters();
}

void WashDescPanel::setItem(const Ptr<CommonItem>& item, const Ptr<UserHeroData>& hero) {
  if (!item) return close();
  hero_ = hero;
  secret_->setHero(hero);
  if (item == item_ && item->uuid == uuid_) return;
  close();
  item_ = item;
  uuid_ = item->uuid;
  item->bind(&CommonItem::specAttrs, this, [this] { changed(); });
}

void WashDescPanel::close() {
  if (item_) item_->unbind(this);
  item_.reset();
  uuid_.clear();
  before_.clear();
  washing_.end();
  for (const Skill& skill : skills_) skill.risen->setVisible(false);
}

bool WashDescPanel::isStillThere() const {
  return item_ && ItemModelLocator::instance().holds(item_->bagId, item_->index, uuid_,
                                                     item_->wearerId.toString());
}

void WashDescPanel::changed() {
  if (item_->uuid != uuid_) return;  // another one has come to lie there
  if (!washing_.answered()) return refresh();
  SoundModelLocator::playSound(SoundType::SOUND_EQUIPWASH);
  EffectManager::playEffect(*this, icon_->position() + Point{ICON / 2, ICON / 2}, EFFECT, EFFECT, 1,
                            [this] {
                              if (item_) refresh();
                            });
}

void WashDescPanel::refresh() {
  washing_.end();
  icon_->setItem(item_.get());
  showSkills();
  secret_->setItem(item_);
  before_ = item_->specAttrs;
  showCounters();
}

void WashDescPanel::showSkills() {
  const auto washable =
      static_cast<std::size_t>(WashWindow::most(WashWindow::TOP_WASH_NUM, item_->rarity));
  const int top = WashWindow::most(WashWindow::TOP_WASH_LEVEL, item_->rarity);
  for (std::size_t i = 0; i < std::size(skills_); ++i) {
    const Skill& row = skills_[i];
    if (i >= washable || i >= item_->specAttrs.size()) {
      row.name->setText("");
      row.value->setText("");
      row.risen->setVisible(false);
      continue;
    }
    const AttrDescSpecData& skill = *item_->specAttrs[i];
    const bool isFull = skill.level >= top;
    row.name->setText(WashSecretSkill::describe(skill, top));
    row.value->setText(skill.value);
    if (isFull) {
      row.risen->setVisible(false);
    } else if (i < before_.size()) {
      row.risen->setVisible(skill.level > before_[i]->level);
    }
  }
}

void WashDescPanel::showCounters() {
  const Data extra = Data::parse(counters_.extraInfo);
  const bool isPaidInItems = extra.integer("turnOnBanshu") == 1;
  const auto show = [&](const Way& way, int price, const char* items) {
    const int count = extra.integer(items);
    const bool showsCount = count != 0 || isPaidInItems;
    way.count->setText(textOf(count));
    way.price->setCapital(CapitalType::TYPE_GOLD_CHARGE, price, SimpleLabel::Side::Right);
    way.count->setVisible(showsCount && way.button->visible());
    way.price->setVisible(!showsCount && way.button->visible());
  };
  show(ways_[Gold], counters_.goldNum, "goldWashItemNum");
  show(ways_[Vip], extra.integer("superWashGold"), "superWashItemCount");
  ways_[Free].count->setText(textOf(counters_.curFreeNum) + "/" + textOf(counters_.TotalFreeNum));
  ways_[Free].price->setVisible(false);
  ways_[Free].button->setEnabled(counters_.curFreeNum > 0);
  ways_[Gold].button->setEnabled(true);
  ways_[Vip].button->setEnabled(true);
}

void WashDescPanel::wash(Kind kind) {
  if (!item_ || !hero_) return;
  if (!WashWindow::hasSecret(*item_)) return send(kind);
  const std::string uuid = uuid_;
  TipManager::ask(localText("EquipmentWindow.dialogHideSkill"), [this, kind, uuid] {
    uuid == uuid_ ? send(kind) : TipManager::bubble(localText("consume.changed"));
  });
}

void WashDescPanel::send(Kind kind) {
  if (!isStillThere()) return TipManager::bubble(localText("consume.changed"));
  const auto giveUp = [this] { showCounters(); };  // some may have come in the meantime
  const int bag = item_->bagId, index = item_->index;
  if (kind == Free) {
    return washing_.begin(buttons(), ItemCGMessage::CG_WASH_FREE(bag, hero_->heroUUID, index),
                          giveUp);
  }
  pay(buttons(), kind == Gold ? ConsumeType::GOLD_WASH : ConsumeType::VIP_WASH,
      {bag, index, hero_->heroID},
      {.isStillThere = [this, uuid = uuid_] { return uuid == uuid_ && isStillThere(); },
       .onPaid = [=, this] { washing_.begin(buttons(), true, giveUp); }});
}
