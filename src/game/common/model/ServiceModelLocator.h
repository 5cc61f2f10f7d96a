// The service list, and what the login screens chose from it.
#pragma once

#include <map>
#include <optional>

#include "framework/model/Data.h"
#include "framework/util/SingletonFactory.h"

class ServiceModelLocator : public Model {
 public:
  static ServiceModelLocator& getInstance() { return singleton<ServiceModelLocator>(); }

  Data serviceData, globalData;
  std::vector<Data> appList, checkList, serverList;
  std::map<std::string, Data> checkDic;  // by the address of the reviewers' server
  std::optional<Data> appData, checkData, serverData;
  bool isCheckVersion = false, isQuickLogin = true, isAutoLogin = true;
  int rechargeType = 1;
};
