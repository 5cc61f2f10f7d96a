// A tree that grows with each watering, and bears gold.
#pragma once

#include "game/component/common/AwaitedPrize.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Intention.h"

class CardPrayScrollText;
class ClickItem;
class Countdown;
class GProgressBar;
class MoneyTree;
class MoneyTreeRewardItem;

class MoneyTreeWindow final : public TabWindow {
 public:
  MoneyTreeWindow();

 protected:
  void initialize() override;
  void onData() override;
  void onClose() override;

 private:
  using Panel = IntentionGCMessage::GC_MONEY_TREE_PANEL;
  // The column has the height of just this many tiles.
  static constexpr std::size_t MAX_SHOW_REWARDNUM = 3;

  void addTree();
  void addTexts();
  void addRewards();
  void showLevel(const Panel& panel);
  void showTexts(const Panel& panel);
  void showOptions(const Panel& panel);
  void startClock(int seconds);
  void water(std::size_t option);
  // Both scrolls together; they are hidden while a watering is under way.
  void setTextsVisible(bool visible);

  Ptr<MoneyTree> tree_;
  Ptr<GLabel> level_;
  Ptr<Countdown> time_;
  Ptr<GProgressBar> experience_;
  Ptr<Node> top_;
  Ptr<CardPrayScrollText> desc_, levels_;
  // As many as the longest list so far; spare ones stay, without an option.
  std::vector<Ptr<ClickItem>> options_;
  std::vector<Ptr<MoneyTreeRewardItem>> rewards_;
  Ptr<GButton> pick_;
  // What the two scrolls were last given, kept to leave them alone while nothing changes.
  std::string shownDesc_;
  List<std::string> shownLevels_;
  // Begun by a press on pick_, and told of each panel.
  AwaitedPrize prize_;
  std::vector<std::string> picked_;  // what is ripe
  // From a paid watering until the panel that follows it.
  Waiting watering_;
};
