// One task of the country: on the left how the countries stand in it, on the right what it is.
#pragma once

#include <array>

#include "game/component/GLabel.h"
#include "game/component/common/SituationMap.h"
#include "game/net/protocol/Activity.h"

class ActivityInfo;
class Countdown;
class ScrollText;

// Three bars that rise with what each country has done.
class CountryRank final : public Container {
 public:
  void showRankInfo(const List<CountryRankInfoData>& ranks, const ActivityDetailInfoData& task);

 protected:
  void initialize() override;

 private:
  struct Item {
    Ptr<Node> bar;
    Ptr<Container> title;
    Ptr<GLabel> amount, exp;
  };
  std::vector<std::string> typeNames_;
  Ptr<GLabel> caption_;
  std::array<Item, 3> items_;
};

// Who holds which city, and which one it is about.
class SituationInfo final : public Container {
 public:
  void showSituation(const std::string& situation, std::vector<int> cities,
                     const ActivityDetailInfoData* task = nullptr);

 protected:
  void initialize() override;

 private:
  Ptr<GLabel> exp_;
  Ptr<SituationMap> map_;
};

// The cities that are left to each country, to clear or to guard.
class TribeAttackInfo final : public Container {
 public:
  void showCleanRounds(int leftTime, const std::string& tip,
                       const List<ActivityCleanRoundInfoData>& rounds);
  void showGuardRounds(const ActivityGCMessage::GC_SHOW_GUARDING_FRONTIER_PANEL& panel);

 protected:
  void initialize() override;

 private:
  void forgetCountries();
  void showCountry(int country, const char* key, int round);
  void showCities(std::vector<int> cities);

  Ptr<GLabel> title_, tip_;
  Ptr<Countdown> wait_;
  Ptr<SituationMap> map_;
  std::array<Ptr<GLabel>, 3> countries_;
};

class CountryActivityPanel final : public Container {
 public:
  void showPanelInfo(const Ptr<ActivityDetailInfoData>& task, const CharacterRankInfoData& rank,
                     int subType = -1);
  void showRanks(const List<CountryRankInfoData>& ranks);
  void showSituation(const std::string& situation, int cityID, const std::string& cityName);
  void showCleanRounds(const std::string& tip, const List<ActivityCleanRoundInfoData>& rounds);
  void showGuardRounds(const ActivityGCMessage::GC_SHOW_GUARDING_FRONTIER_PANEL& panel);

 protected:
  void initialize() override;

 private:
  void showOnly(const Node& part);

  Ptr<ActivityDetailInfoData> task_;
  Ptr<CountryRank> ranks_;
  Ptr<SituationInfo> situation_;
  Ptr<TribeAttackInfo> rounds_;
  Ptr<ActivityInfo> info_;
};

// What there is to read while no task runs.
class CountryActivityIntro final : public Container {
 public:
  void showActivityInfo(const std::vector<std::string>& groups, const std::string& description);

 protected:
  void initialize() override;

 private:
  std::array<Ptr<GLabel>, 3> times_;
  Ptr<ScrollText> desc_;
};
