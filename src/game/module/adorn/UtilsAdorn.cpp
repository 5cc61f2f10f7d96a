#include "game/module/adorn/UtilsAdorn.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/common/SimpleLabel.h"
#include "platform/data/Text.h"

void AdornProperty::showOn(SimpleLabel& label) const {
  label.setTitle(title);
  label.setText(value);
  label.setTitleColor(ColorUtil::getColorByQuality(quality));
  label.setContentColor(ColorUtil::getColorByQuality(quality));
}

std::vector<std::string> UtilsAdorn::splitRarityStr(const std::string& rarities) {
  return rarities.empty() ? std::vector<std::string>() : split(rarities, ',');
}

List<CommonItem> UtilsAdorn::filterAdornsByRarity(const List<CommonItem>& items,
                                                  const std::string& rarities) {
  const auto known = splitRarityStr(rarities);
  List<CommonItem> fitting;
  for (const auto& item : items) {
    if (std::ranges::count(known, textOf(item->rarity)) > 0) fitting.push_back(item);
  }
  return fitting;
}

std::optional<AdornProperty> UtilsAdorn::propertyOf(const std::vector<Data>& rows,
                                                    std::size_t row) {
  if (row >= rows.size() || !rows[row].isList()) return std::nullopt;
  const std::vector<Data> parts = rows[row].list();
  if (parts.size() < 4) return std::nullopt;
  return AdornProperty{localText("EquipmentAttrs.a" + parts[0].text()), parts[1].text(),
                       static_cast<int>(parts[2].real()), parts[3].real() == 1};
}

std::string UtilsAdorn::valueOf(const CommonItem& item, int attribute) {
  return ItemModelLocator::getSingleAttributeString(item, attribute).second;
}

int UtilsAdorn::wearerOf(const CommonItem& item) {
  const auto hero = PlayerModelLocator::instance().getUserHeroDataByHeroUUID(item.wearerId);
  return hero ? hero->heroID : 0;
}

bool UtilsAdorn::isStillThere(const CommonItem& item) {
  return ItemModelLocator::instance().holds(item.bagId, item.index, item.uuid,
                                            item.wearerId.toString());
}
