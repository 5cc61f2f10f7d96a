// What vendors have put on the device beside the game: their kits, each known by an id, with
// functions that are called by name and news that is a code and a level. Levels may hold tokens:
// only codes belong in a log.
#pragma once

#include <functional>
#include <nlohmann/json.hpp>
#include <string>
#include <vector>

#include "platform/core/Scope.h"

class Kits {
 public:
  using Json = nlohmann::json;

  struct News {
    std::string kit, code, level;
  };

  // Whether anybody is there to hear it. Whatever comes of it comes as news, never inside the call.
  static bool call(const std::string& kit, const std::string& function,
                   const Json& arguments = Json::array());
  // What a kit says at once; nothing while it isn't known.
  static std::string ask(const std::string& kit, const std::string& function);
  static Callbacks<News>& news();
  // A vendor's own app has called this one, with what it wants to say.
  static Callbacks<std::vector<std::string>>& invoked();

  // For whoever plays the vendors. Without him there are no kits.
  using Vendors = std::function<void(const std::string& kit, const std::string& function,
                                     const Json& arguments)>;
  static void setVendors(Vendors vendors);  // and forgets what the last ones have said
  static void tell(const News& news);
  static void setAnswer(const std::string& kit, const std::string& function, std::string answer);
  static void setMissing(const std::string& kit);

  static constexpr const char* MISSING = "log";  // the code of the news that there is no such kit
};
