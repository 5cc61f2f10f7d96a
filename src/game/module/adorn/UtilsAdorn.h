// What the windows of adornments share.
#pragma once

#include <optional>

#include "framework/model/Data.h"
#include "game/net/protocol/Item.h"

class SimpleLabel;

// One row of what carving gives.
struct AdornProperty {
  std::string title, value;
  int quality = 0;
  bool isMaxValue = false;

  void showOn(SimpleLabel& label) const;
};

// An adornment that a dialog is about.
struct AdornOpening {
  CommonItem item;  // as the player saw it: the stored one turns into what takes its place
  int freeCaveTimes = 0;
};

class UtilsAdorn {
 public:
  static constexpr int BRAVE = 201, GOVERN = 202;  // the attributes that every adornment has
  static constexpr std::size_t ROWS = 4;

  // The player's `adornFunc`: grades of bases, and SKILLS where special skills are known.
  static constexpr const char* SKILLS = "99";
  static std::vector<std::string> splitRarityStr(const std::string& rarities);
  static List<CommonItem> filterAdornsByRarity(const List<CommonItem>& items,
                                               const std::string& rarities);

  static std::optional<AdornProperty> propertyOf(const std::vector<Data>& rows, std::size_t row);
  static std::string valueOf(const CommonItem& item, int attribute);

  static int wearerOf(const CommonItem& item);  // the hero's short id, or 0
  static bool isStillThere(const CommonItem& item);
};
