// What screens and windows are given when they open, for those that more than one feature opens.
#pragma once

#include "game/net/protocol/Player.h"

// The screen for roles: templates to make one from, or roles to choose from.
struct RoleOpening {
  List<InitRoleTemplateData> templates;
  int recommendCountry = 0, reward = 0;
  List<RoleInfoData> roles;
};

struct RoleNameOpening {
  std::string name;  // that the server suggests
};

struct WebPageOpening {
  std::string url;
  bool showCloseBtn = true;
  std::function<void()> onClose = {};
  std::function<void(const std::string& url)> onLocationChange = {};
};

struct AreaOpening {
  int areaType = 0;
};

struct VerificationOpening {
  std::string picture;  // as Base64 text
  int seconds = 0;
};

// The notice board, when it opens by itself after the login.
struct NoticeOpening {
  bool automatic = true;
};

struct ViewOpening {
  int viewType = 0;  // of the main screen
};
