// The tournament's tree over the whole stage, with the ways to its matches and rewards.
#pragma once

#include <map>

#include "game/component/window/TextureWindow.h"

class Countdown;
class GButton;
class GLabel;
class SupremeScheduleItem;

class SupremeScheduleWindow final : public TextureWindow {
 public:
  SupremeScheduleWindow();

 protected:
  void initialize() override;
  void onData() override;
  void onOpen() override;
  void onClose() override;

 private:
  void makeTitle();
  void makeTree();
  void makeLight(Container& tree);
  void makeReward();
  void count(int seconds);
  void updateTrees();
  void celebrate(bool hasChampion);

  std::vector<Ptr<SupremeScheduleItem>> items_;
  std::map<int, SupremeScheduleItem*> itemMaps_;  // by the place's id
  Ptr<Container> light_;
  Ptr<GButton> help_;
  Ptr<GLabel> round_, battle_;
  Ptr<Countdown> time_;
  Scope counting_;
};
