/*
 * Sets an icon at the left and two lines of words beside it. setItem() in the header gives the
 * icon the whole record and sends the words through describe() to setWords(); without an item it
 * calls setWords() with empty texts, which clears a row that is used again.
 */
#include "game/component/item/ItemRow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/ItemModelLocator.h"

void ItemLine::initialize() {
  constexpr float ICON = 76, LEFT = 86, RIM = 12;
  add(image("namebg", {width_ - 20, 86}), {10, -5});  // a red name needs a dark ground
  icon_ = add(make<ItemIcon>(Point{ICON, ICON}, ItemIcon::Stars::Small));
  // In a row 250 wide the words have 250 - 86 - 12 = 152.
  const LabelLook room{.maxWidth = width_ - LEFT - RIM};
  name_ = add(label("black-22", "", room), {LEFT, 4});
  attributes_ = add(label("black-20", "", room), {LEFT, 32});
  for (const auto& words : {name_, attributes_}) words->setShrinks(true);
}

void ItemLine::describe(const std::string& name, const List<AttrDescBaseData>& attributes,
                        int quality) {
  setWords(name, ItemModelLocator::getAttributeString(attributes),
           ColorUtil::getColorByQuality(quality));
}

void ItemLine::setWords(const std::string& name, const std::string& attributes, Color color) {
  name_->setText(name);
  attributes_->setText(attributes);
  for (const auto& words : {name_, attributes_}) words->setColor(color);
}
