/*
 * Carries a page's address and two callbacks, which are empty unless set and must be tested before
 * a call.
 */
#pragma once

#include <functional>
#include <string>

struct WebPageOpening {
  std::string url;
  bool showCloseBtn = true;
  std::function<void()> onClose = {};
  std::function<void(const std::string& url)> onLocationChange = {};
};
