// The country's activities of today: which of them runs, and where a reward waits.
#pragma once

#include "framework/util/SingletonFactory.h"
#include "game/net/protocol/Activity.h"

class ActivityManager : public Model {
 public:
  static ActivityManager& instance() { return singleton<ActivityManager>(); }

  List<ActivityInfoData> activities;  // those that run first
  bool needTip = false;               // one runs, or its reward waits
  bool isRunning = false, inActTime = false;
  std::vector<std::string> helpDesc;  // about the country, as it comes at the login

  void initialize();
  void requestActivities();
  bool hasRunningActivity(int activityType) const;
  bool hasAtkAndDefTaskByCityId(int cityID) const;  // its country fights for that city now

 private:
  void updateTabs() const;  // those that are there only at times
  void listed(const List<ActivityInfoData>& list);

  Ptr<Owner> life_;
};
