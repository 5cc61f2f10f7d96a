#include "game/module/tavern/PubItem.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"

void PubCard::initialize() {
  constexpr float LEFT = 98, WIDTH = 136;
  ground_ = add(image("namebg", {194, 90}), {48, 4});  // a red name needs a dark ground
  icon_ = add(make<HeroIcon>(), {8, 8});
  name_ = add(label("black-22", "", {.maxWidth = WIDTH}), {LEFT, 14});
  line_ = add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = WIDTH - 34}),
              {LEFT, 52});
  for (const auto& words : {name_, line_}) words->setShrinks(true);
  soldiers_ = add(make<Picture>(), {206, 54});
  stamp_ = add(image("jg_yzm"), {6, 6});
}

void PubCard::describe(const std::string& name, int quality, const std::string& secondLine,
                       int soldierType, bool isHired) {
  icon_->setVisible(true);
  ground_->setVisible(true);
  name_->setText(name);
  name_->setColor(ColorUtil::getColorByQuality(quality));
  line_->setText(secondLine);
  const auto soldiers = StyleManager::findTexture("soldierType_" + textOf(soldierType));
  soldiers_->setVisible(soldiers != nullptr);
  if (soldiers) soldiers_->setTexture(soldiers);
  stamp_->setVisible(isHired);
}

void PubCard::clear() {
  for (const Ptr<Node>& part : {Ptr<Node>(icon_), ground_, Ptr<Node>(soldiers_), stamp_})
    part->setVisible(false);
  name_->setText("");
  line_->setText("");
}

template <>
void PubWjItem::show(MilitaryHeroAllInfoData* hero) {
  card_->show(hero, hero ? localText("pub.HeroLv") + ": " + textOf(hero->level) : "",
              hero ? hero->soldierType : 0);
}

template <>
void PubWgItem::show(CivilHeroInfoData* hero) {
  card_->show(hero, hero ? hero->strategy : "", 0);
}
