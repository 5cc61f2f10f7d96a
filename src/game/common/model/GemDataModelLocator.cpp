/*
 * Keeps the two refined-gem numbers and builds gemsShow, a grid of copies of the player's gems
 * less what is chosen for feeding. startFeeding empties the choice, and feed changes it and
 * rebuilds the whole grid from ItemModelLocator's gems, so the stored stacks keep their counts.
 */
#include "game/common/model/GemDataModelLocator.h"

#include "framework/bus/NResponder.h"
#include "framework/model/Data.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/constant/ApplicationCMD.h"

GemDataModelLocator::GemDataModelLocator() {
  NResponder::add(ApplicationCMD::ROLE_END, life_, [this] {
    refineGemMaxNum = currentRefineGemNum = 0;
    gemsShow.clear();
    fed_.clear();
  });
}

void GemDataModelLocator::parseJinglianNum(const std::string& extraInfo) {
  const Data counts = Data::parse(extraInfo);
  refineGemMaxNum = counts.integer("refineGemMaxNum", refineGemMaxNum);
  currentRefineGemNum = counts.integer("currentRefineGemNum", currentRefineGemNum);
}

void GemDataModelLocator::startFeeding() {
  fed_.clear();
  filterData();
}

void GemDataModelLocator::filterData() {
  gemsShow.clear();
  for (const auto& gem : ItemModelLocator::instance().gems) {
    if (Data::parse(gem->extraInfo).flag("isWeared")) continue;  // it sits in a weapon
    const auto copy = std::make_shared<CommonItem>(*gem);
    const auto fed = fed_.find(gem->index);
    // A stack of 5 with 2 fed shows 3; with 5 fed it reaches 0 and turns into a blank cell below.
    if (fed != fed_.end()) copy->count = static_cast<std::int16_t>(copy->count - fed->second);
    if (gem->itemType == REFINED_GEM || copy->count <= 0) {
      *copy = {};
      copy->index = ItemModelLocator::NULL_ITEM_INDEX;
    }
    gemsShow.push_back(copy);
  }
  std::ranges::stable_sort(gemsShow, std::greater(), &CommonItem::templateId);
}

void GemDataModelLocator::feed(int index, int count) {
  auto& fed = fed_[index];
  // Stops at 0, so taking back more than was fed can't show a stack larger than the real one.
  fed = std::max(fed + count, 0);
  filterData();
}
