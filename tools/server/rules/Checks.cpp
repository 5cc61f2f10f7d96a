// Whether somebody is there: a picture with a question, whose file's name ends with the answer.
#include "../Realm.h"
#include "../Rules.h"

namespace {

constexpr int ANSWER_TIME = 60;

void ask(Visitor& player, const std::string&, const Json&) {
  const Json& all = player.realm.script.table("check");
  const auto chosen = std::next(all.begin(), player.realm.draw(static_cast<int>(all.size())));
  player.role()["check"] = chosen.key();
  player.say("GC_LOCAL_STRVERIFY", {{"url", chosen.value()}, {"time", ANSWER_TIME}});
}

std::string judge(Visitor& player, const Json& asked) {
  const std::string check = player.role().value("check", "");
  player.role().erase("check");
  if (check.empty() || asked["result"] == check.back() - 'A') return {};
  ask(player, {}, {});
  return "[回答错误，请再试一次。|That's not right. Try again.]";
}

const Requests REQUESTS{{"CG_LOCAL_STRVERIFY_RESULT", judge}};
const Deeds DEEDS{{"show verification", ask}, {"show 7100", ask}};

}  // namespace
