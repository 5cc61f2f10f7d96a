// The quest in which countries of several servers fight over a map of their own.
#pragma once

#include "framework/util/SingletonFactory.h"
#include "game/net/protocol/Wire.h"

struct ActivityInfoData;

class CrossCountryModelLocator : public Model {
 public:
  static CrossCountryModelLocator& getInstance() { return singleton<CrossCountryModelLocator>(); }

  CrossCountryModelLocator();

  std::vector<int> questCityIds, questCityStatus;  // 0 where they still fight
  enum class CityState { Unknown, FoughtOver, Decided };
  CityState stateOf(int cityID) const;

  std::string questName;
  int questType = 0;  // 1 for the war against rebels, or else cities are held and taken

  List<ActivityInfoData> activities;    // its tasks, shown over their cities
  bool isInBattle = false;              // the war of that quest runs
  bool isBorrowForbid = false;          // no phantom troops in its battles
  bool isInCrossCountryScreen = false;  // the player looks at its map, or fights there

  // A camp's part of its pictures' names, and a country's.
  static std::string getCampName(int camp);
  static std::string getCountryName(int country);

 private:
  Scope life_;
};
