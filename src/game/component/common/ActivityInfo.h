// A country's task: what it asks, how long it runs, and the player's own place and reward in it.
#pragma once

#include "game/component/GLabel.h"
#include "game/net/protocol/Wire.h"
#include "platform/control/Control.h"

class Bonus;
class Countdown;
class GButton;
class GIcon;
class Picture;
class SimpleLabel;
struct ActivityDetailInfoData;
struct CharacterRankInfoData;

class CountryCharacterRank : public Container {
 public:
  // Claims the reward; the button is off until it is answered.
  using Claim = std::function<void(Control& button, const ActivityDetailInfoData& task)>;
  explicit CountryCharacterRank(Claim claim = nullptr) : claim_(std::move(claim)) {}

  void showRankInfo(const CharacterRankInfoData& rank, const Ptr<ActivityDetailInfoData>& task,
                    int subType = -1);

 protected:
  void initialize() override;

 private:
  void rewarded(int activityID);

  Claim claim_;
  Ptr<ActivityDetailInfoData> activityDetailInfo_;
  Ptr<SimpleLabel> rank_, extra_;
  Ptr<GIcon> title_, picture_;
  Ptr<Bonus> rewards_, extraRewards_;
  Ptr<Container> extraBox_, scene_;
  Ptr<Node> nothing_, claimed_;
  Ptr<GButton> get_;
};

class ActivityInfo : public Container {
 public:
  static constexpr float WIDTH = 450;

  explicit ActivityInfo(CountryCharacterRank::Claim claim = nullptr) : claim_(std::move(claim)) {}

  void showPanelInfo(const Ptr<ActivityDetailInfoData>& task, const CharacterRankInfoData& rank,
                     int subType = -1);

  // A way to the city, until another task is shown.
  void showCityInfo(const std::string& cityName, std::function<void()> enterCity);
  void showCityInfo(int cityID, const std::string& cityName);          // on the home map
  void setCityWords(const std::string& words) { cityWords_ = words; }  // around it: "Go to {0}"

 protected:
  void initialize() override;

 private:
  CountryCharacterRank::Claim claim_;
  std::function<void()> enterCity_;
  std::string cityWords_;
  Ptr<GLabel> name_, desc_, city_;
  Ptr<Node> timeGround_;
  Ptr<Countdown> time_;
  Ptr<Picture> state_;
  Ptr<CountryCharacterRank> rank_;
};
