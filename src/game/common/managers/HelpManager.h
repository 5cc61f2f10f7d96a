// Help texts that the server keeps; each is asked for once.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/core/Scope.h"

namespace HelpType {
inline constexpr int HangupAttrack = 2;
inline constexpr int HangupDefance = 3;
inline constexpr int ZHANXING = 4;
inline constexpr int JIANGXINGTU = 5;
inline constexpr int FARARMY_HELP = 6;
inline constexpr int CROSS_COUNTRY_SROCE_HELP = 7;
}  // namespace HelpType

class HelpManager {
 public:
  using Texts = std::vector<std::string>;

  static void callHelpMessage(Scope& scope, int id, std::function<void(const Texts&)> onTexts);
  static void showHelpMessage(int id, const Texts& texts);
};
