// Who logs in, and where.
#pragma once

#include "framework/util/SingletonFactory.h"

class LoginModelLocator : public Model {
 public:
  static LoginModelLocator& instance() { return singleton<LoginModelLocator>(); }

  std::string userServer, userServerId;
  std::vector<std::string> serverArr;  // ids or addresses of servers logged into before
};
