#include "game/module/adorn/AdornComposePanel.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/component/common/Answer.h"
#include "game/component/item/ItemIcon.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/module/adorn/UtilsAdorn.h"
#include "game/net/protocol/Adorn.h"

void AdornComposePanel::initialize() {
  constexpr float RIM = 5, LIGHT = 400, RESULT = 168, MATERIAL = 78, COLUMN = 155;
  add(image("ornaPanelBg", SIZE));
  const auto scene = add(make<Container>(), {RIM, RIM});
  scene->setClip(Rect{0, 0, SIZE.x - 2 * RIM, SIZE.y - 2 * RIM});
  scene->add(image("4/orna_enlarge_bg", {LIGHT, LIGHT}), {(SIZE.x - LIGHT) / 2 - RIM, -96});
  scene->add(image("namebg", {300, 44}), {(SIZE.x - 300) / 2 - RIM, 184});
  scene->add(image("namebg", {SIZE.x - 40, 32}), {20 - RIM, 342 - RIM});
  result_ = addPlace({(SIZE.x - RESULT) / 2, 20}, RESULT, SIZE.x - 40);
  const float left = (SIZE.x - 3 * COLUMN) / 2 + (COLUMN - MATERIAL) / 2;
  first_ = addPlace({left, 262}, MATERIAL, COLUMN - 8);
  second_ = addPlace({left + COLUMN, 262}, MATERIAL, COLUMN - 8);
  jade_ = addPlace({left + 2 * COLUMN, 262}, MATERIAL, COLUMN - 8);
  add(label("black-20", localText("Adorn.adornComposeDesc"),
            {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 290}),
      {20, 412});
  compose_ =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Adorn.adornCompose")), {324, 416});
  compose_->on(TRIGGERED, this, &AdornComposePanel::ask);
}

AdornComposePanel::Place AdornComposePanel::addPlace(Point position, float size, float nameWidth) {
  const auto stars = size > 100 ? ItemIcon::Stars::Large : ItemIcon::Stars::None;
  const Place place{add(make<ItemIcon>(Point{size, size}, stars), position),
                    add(label(size > 100 ? "black-24" : "black-20", "",
                              {.align = Align::Center, .maxWidth = nameWidth}),
                        {position.x + (size - nameWidth) / 2, position.y + size + 4})};
  return place;
}

void AdornComposePanel::show(const Place& place, const CommonItemShort* item,
                             const std::string& count) {
  place.icon->setItem(item);
  place.name->setText(item ? item->name + count : "");
  if (item) place.name->setColor(ColorUtil::getColorByQuality(item->rarity));
}

void AdornComposePanel::setData(const List<CommonItemShort>& items, int needJadeNum) {
  const auto at = [&](std::size_t index) { return index < items.size() ? items[index] : nullptr; };
  material_ = at(0);
  countMaterials();
  show(second_, at(1).get());
  show(result_, at(2).get());
  const bool isJade = needJadeNum != 0;
  jade_.icon->setSource(isJade ? CapitalType::getLargeIcon(CapitalType::TYPE_ADORN) : "");
  jade_.name->setText(isJade ? localText("Adorn.YuShiItemName") + " (" + textOf(needJadeNum) + ")"
                             : "");
}

void AdornComposePanel::countMaterials() {
  if (!material_) return show(first_, nullptr);
  const int held = ItemModelLocator::instance().getItemNumberByTemplateIdAndBagId(
      material_->templateId, ItemType::ITEM_ADORN);
  show(first_, material_.get(), " (" + textOf(held) + "/" + textOf(material_->count) + ")");
}

void AdornComposePanel::setComposeCommonItem(const CommonItem& base) { base_ = base; }

void AdornComposePanel::ask() {
  if (base_.index == ItemModelLocator::NULL_ITEM_INDEX) return;
  TipManager::ask(localText("Adorn.useLeftToCompose"), [this, base = base_] {
    if (!UtilsAdorn::isStillThere(base)) return TipManager::bubble(localText("consume.changed"));
    awaitAnswer(*compose_, AdornCGMessage::CG_COMPILE_ADORN(base.index),
                ApplicationCMD::GC_ITEM_UPDATE);
  });
}
