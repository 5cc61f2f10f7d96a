// The notices after the login open by themselves once for each role, and again when their text has
// changed.
#include "../Realm.h"
#include "../Rules.h"

namespace {

std::string meetNotices(Visitor& player, const Json& asked) {
  const auto text = std::hash<Json>()(*player.realm.script.answer("CG_POP_MESSAGE", asked));
  const bool isNews = std::exchange(player.role()["noticesMet"], text) != text;
  player.role()["popsNotices"] = isNews ? 1 : 0;
  return {};
}

const Requests REQUESTS{{"CG_POP_MESSAGE", meetNotices}};

}  // namespace
