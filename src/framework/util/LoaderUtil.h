// Bytes and pictures from an address, and pages outside the game.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "platform/core/Scope.h"
#include "platform/display/Bitmap.h"

class LoaderUtil {
 public:
  static void loadBinary(Scope& scope, const std::string& url,
                         std::function<void(const std::optional<std::string>&)> onComplete,
                         std::function<void(double)> onProgress = nullptr);

  // A picture by its address, or from bytes that are here already. An empty one when it can't be
  // read.
  static void loadContent(Scope& scope, const std::string& url,
                          std::function<void(const Bitmap&)> onComplete,
                          std::function<void(double)> onProgress = nullptr);
  static void decodeContent(Scope& scope, const std::string& bytes,
                            std::function<void(const Bitmap&)> onComplete);
};

class WebUtil {
 public:
  static bool isURL(const std::string& text);
  static std::string geExtension(const std::string& url);
  static void getURL(const std::string& url);  // in the player's browser
};
