// What the login's screens and views are given when they open.
#pragma once

#include "game/net/protocol/Wire.h"

struct InitRoleTemplateData;
struct RoleInfoData;

// The screen for roles: templates to make one from, or roles to choose from.
struct RoleOpening {
  List<InitRoleTemplateData> templates;
  int recommendCountry = 0, reward = 0;
  List<RoleInfoData> roles;
};

struct RoleNameOpening {
  std::string name;  // that the server suggests
};
