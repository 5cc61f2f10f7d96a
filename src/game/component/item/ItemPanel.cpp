/*
 * Lays out one item at large: its icon before a light, the name and attributes on a strip below,
 * and the description under the panel. setItem() in the header fills the icon and the description,
 * then lets describe() choose words and colour, or clears both lines through setWords() when there
 * is no item.
 */
#include "game/component/item/ItemPanel.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/ItemModelLocator.h"

void ItemPanel::initialize() {
  constexpr float RIM = 5, WORDS = 72, LIGHT = 340, GAP = 6;
  // For an icon of 124 the panel is 226 high and 216 inside its rims; the name then stands at 156
  // and the attributes at 187.
  const float height = iconSize_ + 102, inside = height - 2 * RIM;
  add(image("windowBox2", {WIDTH, height}));
  const auto room = add(make<Container>(), {RIM, RIM});
  // The light is 340 high and would reach beyond the 216 inside, so it is cut off at the rims.
  room->setClip(Rect{0, 0, WIDTH - 2 * RIM, inside});
  const float middle = 21 + iconSize_ / 2;
  room->add(image("4/item_light", {LIGHT, LIGHT}), {(WIDTH - LIGHT) / 2 - RIM, middle - LIGHT / 2})
      ->setAlpha(0.6f);
  room->add(image("namebg", {WIDTH - 2 * RIM, WORDS}), {0, inside - WORDS});
  icon_ = add(
      make<ItemIcon>(Point{iconSize_, iconSize_}, ItemIcon::Stars::Large, ItemIcon::EmptyPicture),
      {std::floor((WIDTH - iconSize_) / 2), 26});
  const LabelLook centred{.align = Align::Center, .maxWidth = WIDTH - 30};
  name_ = add(label("black-24", "", centred), {15, height - 70});
  attributes_ = add(label("black-20", "", centred), {15, height - 39});
  for (const auto& words : {name_, attributes_}) words->setShrinks(true);
  description_ = add(make<ItemDescor>(suits_), {0, height + GAP});
  description_->setVisible(false);
}

void ItemPanel::describe(int itemType, const std::string& name,
                         const List<AttrDescBaseData>& attributes, int quality) {
  const std::string type = ItemModelLocator::getItemType(itemType);
  // Only these two types list attributes; for others the second line is emptied.
  const bool hasAttributes = type == ItemType::TYPE_EQUIP || type == ItemType::TYPE_ADORN;
  setWords(name, hasAttributes ? ItemModelLocator::getAttributeString(attributes) : "",
           type == ItemType::TYPE_GENERAL ? ColorUtil::LABEL_TITLE
                                          : ColorUtil::getColorByQuality(quality));
}

void ItemPanel::setWords(const std::string& name, const std::string& attributes, Color color) {
  name_->setText(name);
  attributes_->setText(attributes);
  for (const auto& words : {name_, attributes_}) words->setColor(color);
}
