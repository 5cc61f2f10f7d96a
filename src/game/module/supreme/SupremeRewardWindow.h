// What the tournament brings the player and his country, by the places that they have won.
#pragma once

#include "game/component/common/AwaitedPrize.h"
#include "game/component/window/TextureWindow.h"
#include "game/net/protocol/Crosssupremeclient.h"

class GButton;
class HelpButton;
class ListView;
class TabBar;

class SupremeRewardWindow final : public TextureWindow {
 public:
  SupremeRewardWindow();

 protected:
  void initialize() override;
  void onData() override;
  void onOpen() override;
  void onClose() override;

 private:
  enum Kind { Own, Country };

  void makeLists();
  void makeHeroes();
  void showReward(const ParticipantRewardsInfoData& own, const ParticipantRewardsInfoData& country);
  void showTab();
  void claim();
  void claimed(int kind, int state);

  AwaitedPrize prize_;
  Ptr<TabBar> tabs_;
  std::array<Ptr<ListView>, 2> lists_;
  std::array<int, 2> states_{};
  std::array<std::vector<std::string>, 2> spoils_;  // pictures of what all places bring
  Ptr<GButton> claim_;
  Ptr<HelpButton> help_;
};
