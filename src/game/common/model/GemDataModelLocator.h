// How many refined gems the player has and may have, and what is left of his gems while he chooses
// some to feed.
#pragma once

#include <map>

#include "framework/util/SingletonFactory.h"
#include "game/net/protocol/Item.h"

class GemDataModelLocator : public Model {
 public:
  static constexpr int REFINED_GEM = 61;  // its item type

  GemDataModelLocator();
  static GemDataModelLocator& instance() { return singleton<GemDataModelLocator>(); }

  int refineGemMaxNum = 0, currentRefineGemNum = 0;
  List<CommonItem> gemsShow;  // copies; blank cells stand for refined gems and emptied stacks

  void parseJinglianNum(const std::string& extraInfo);

  void startFeeding();  // with nothing fed yet
  void filterData();    // the gems as they are now, less those that are fed
  void minisCommonItem(const CommonItem& gem) { feed(gem.index, 1); }
  void plusCommonItem(const CommonItem& gem) { feed(gem.index, -1); }

 private:
  void feed(int index, int count);

  std::map<int, int> fed_;  // how many, by the cell of the bag
  Scope life_;
};
