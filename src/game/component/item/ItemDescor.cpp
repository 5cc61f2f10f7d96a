/*
 * Turns an item's type and its extra data into texts for a panel with two columns and one centred
 * text. The show method fills either the columns or the centred text and blanks the rest, so
 * nothing of the former item stays. UtilsItemModel gives similar texts as plain strings, without a
 * panel. All of them share the lines for adornments, which are written as markup.
 */
#include "game/component/item/ItemDescor.h"

#include "framework/model/Data.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "platform/control/ScrollArea.h"
#include "platform/text/Markup.h"

namespace {

std::string treasure() { return localText("common.itemTreasureDesc"); }

// Up to four properties, then the skill.
std::string adornLines(int rarity, const std::string& extraInfo) {
  const Data extra = Data::parse(extraInfo), properties = extra["AdornProperty"];
  const Color color = ColorUtil::getColorByQuality(rarity);
  std::string lines;
  const std::vector<Data> rows = properties.list();
  // A row is a pair of attribute number and value: 3 and 12 give the text "EquipmentAttrs.a3",
  // then ": 12". Shorter rows are left out. The value is escaped so that its characters aren't
  // read as markup.
  const auto addRow = [&](const Data& row) {
    const std::vector<Data> parts = row.list();
    if (parts.size() < 2) return;
    const std::string name = localText("EquipmentAttrs.a" + parts[0].text());
    lines += ColorUtil::addHtmlColor(color, name + ": " + escapeMarkup(parts[1].text())) + "<br>";
  };
  // Reads the properties by position when they are a list, and also under the keys "0" to "3".
  for (std::size_t i = 0; i < 4; ++i) {
    if (properties.isList() && i < rows.size()) addRow(rows[i]);
    addRow(properties[textOf(i)]);
  }
  // The skill needs both its name and its description; with one missing, neither is shown.
  if (extra.has("AdornSkillName") && extra.has("AdornShowDesc")) {
    lines += escapeMarkup(extra.text("AdornSkillName") + ": " + extra.text("AdornShowDesc"));
  }
  return lines;
}

}  // namespace

// Falls back to the general treasure text when the extra data yields no lines. No item gives an
// empty string.
std::string UtilsItemModel::showAdornItemInDescor(const CommonItem* item) {
  if (!item) return {};
  const std::string lines = adornLines(item->rarity, item->extraInfo);
  return lines.empty() ? treasure() : lines;
}

std::string UtilsItemModel::getAttrString(const CommonItem* item) {
  if (!item) return {};
  const bool isAdorn = ItemModelLocator::getItemType(item->itemType) == ItemType::TYPE_ADORN;
  return isAdorn ? showAdornItemInDescor(item) : item->desc;
}

void ItemDescor::initialize() {
  add(image("4/item_adorn_bg", {372, 141}, {68, 4, 1, 133}));
  // The labels go inside the scroll area, so a long list of skills or properties can be scrolled
  // vertically.
  const auto area = add(make<ScrollArea>(), {0, 7});
  area->setSize(395, 150);
  area->setScrolling(ScrollArea::Scrolls::Never, ScrollArea::Scrolls::WhenLarger);
  name_ = area->inside().add(label("black-22"), {40, 0});
  effect_ = area->inside().add(label("black-22"), {203, 0});
  plain_ =
      area->inside().add(label("black-22", "", {.align = Align::Center, .maxWidth = 340}), {16, 0});
  plain_->setMaxHeight(130);
  plain_->setBalanced(true);
  for (const auto& text : {name_, effect_, plain_}) text->setMarkup(true);
}

void ItemDescor::show(const Words& item) {
  std::string names, effects, plain;
  const std::string type = ItemModelLocator::getItemType(item.itemType);
  if (type == ItemType::TYPE_EQUIP) {
    // Names and effects grow by one line per skill, which keeps each effect beside its skill.
    for (const auto& skill : item.specAttrs) {
      names += escapeMarkup(skill->name) +
               ColorUtil::addHtmlColor("#ffffff", " Lv. " + textOf(skill->level)) + "<br>";
      effects += escapeMarkup(skill->value) + "<br>";
    }
    // Equipment without skills gets a general text in the centre instead of empty columns.
    if (names.empty()) plain = localText("common.itemWithSkill");
  } else if (type == ItemType::TYPE_ADORN) {
    names = adornLines(item.rarity, item.extraInfo);
    if (names.empty()) plain = treasure();
  } else if (type == ItemType::TYPE_SUIT && suits_ == Suits::WithExtra) {
    // Only with WithExtra; otherwise a suit falls through to its description below.
    plain = escapeMarkup(Data::parse(item.extraInfo).text("extraProperty"));
  } else if (!type.empty()) {
    // Not escaped, so markup in a description takes effect. A type that comes back empty leaves
    // all three texts blank.
    plain = item.desc;
  }
  // The label is reused, so the width is set back for other types.
  name_->setMaxWidth(type == ItemType::TYPE_ADORN ? 300 : 0);  // it has both columns
  name_->setText(names);
  effect_->setText(effects);
  plain_->setText(plain);
}
