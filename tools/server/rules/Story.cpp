#include "Story.h"

#include <algorithm>

#include "Contests.h"
#include "Goods.h"

namespace {

const std::map<std::string, int> KINDS{{"battle", 1}, {"jump", 2}, {"point", 3},
                                       {"talk", 4},   {"open", 5}, {"close", 6}};

template <typename Value>
bool has(const Json& list, const Value& value) {
  return std::find(list.begin(), list.end(), value) != list.end();
}

bool isOpen(const Json& role, int id) {
  const Json& open = role["story"]["open"];
  return std::any_of(open.begin(), open.end(), [&](const Json& each) { return each["id"] == id; });
}

bool isOver(const Json& role, int id) { return id == 0 || has(role["story"]["done"], id); }

bool owns(const Json& role, const Json& goods) {
  return std::all_of(goods.begin(), goods.end(), [&](const Json& id) {
    const Json& items = role["items"];
    return std::any_of(items.begin(), items.end(),
                       [&](const Json& item) { return item["templateId"] == id; });
  });
}

int functionOf(const Json& step) {
  return step.contains("open") ? std::stoi(step["open"][0].get<std::string>()) : 0;
}

}  // namespace

bool isMeant(const Json& quest, const std::string& deed, const Json& details) {
  const Json ends = quest.value("ends", Json());
  if (ends.is_array() ? !has(ends, deed) : ends != deed) return false;
  const Json with = quest.value("with", Json::object());
  return std::all_of(with.items().begin(), with.items().end(), [&](const auto& each) {
    const Json told = details.value(each.key(), Json()), &meant = each.value();
    return meant.is_array() ? told >= meant[0] && told <= meant[1] : told == meant;
  });
}

Story::Story(const Realm& realm) : realm_(realm), chapters_(realm.script.table("quests")) {
  for (const Json& chapter : chapters_) {
    Json before = chapter.value("after", 0);
    if (!chapter.contains("quests")) continue;
    for (const Json& quest : chapter["quests"]) {
      const Json after = quest.value("after", before);
      quests_[quest["id"]] = {&quest, after.is_array() ? after : Json::array({after})};
      before = quest["id"];
    }
  }
}

void Story::mend(Json& role) const {
  if (!role.contains("story")) role["story"] = realm_.script.table("role")["story"];
  const auto keep = [&](const char* list, const auto& idOf) {
    Json kept = Json::array();
    for (const Json& each : role["story"][list]) {
      if (quests_.contains(idOf(each))) kept.push_back(each);
    }
    role["story"][list] = kept;
  };
  keep("open", [](const Json& open) { return open["id"].get<int>(); });
  keep("done", [](const Json& id) { return id.get<int>(); });
  const Json stages = role.value(Json::json_pointer("/campaign/won"), Json::object());
  for (const auto& [stage, times] : stages.items())  // some before there was a quest for them
    count(role, "stage won", {{"stage", std::stoi(stage)}});
}

std::set<int> Story::before(int id) const {
  std::set<int> ids;
  if (id == 0) {
    for (const auto& [each, quest] : quests_)
      if (!quest.form->contains("contest")) ids.insert(each);
    return ids;
  }
  for (const int after : quests_.at(id).after) {
    if (after != 0 && ids.insert(after).second) ids.merge(before(after));
  }
  return ids;
}

std::vector<int> Story::due(const Json& role) const {
  std::vector<int> ids;
  for (const auto& [id, quest] : quests_) {
    const auto isBehind = [&](int before) { return isOver(role, before); };
    if (!isOver(role, id) && !isOpen(role, id) && std::ranges::all_of(quest.after, isBehind) &&
        isTimely(id) && numberOf(role, ROLEBASE_LEVEL) >= quest.form->value("level", 1) &&
        owns(role, quest.form->value("owns", Json::array())))
      ids.push_back(id);
  }
  return ids;
}

std::vector<int> Story::opened(const Json& role) const {
  std::vector<int> functions;
  const auto add = [&](const Json& form, std::size_t steps) {
    for (const Json& id : form.value("opens", Json::array())) functions.push_back(id);
    for (const Json& step : form.value("steps", Json::array())) {
      if (steps-- == 0) break;
      if (const int id = functionOf(step)) functions.push_back(id);
    }
  };
  for (const Json& chapter : chapters_) {
    if (isOver(role, chapter.value("after", 0))) add(chapter, 0);
  }
  for (const Json& open : role["story"]["open"]) add(quest(open["id"]), open["steps"]);
  for (const Json& id : role["story"]["done"]) add(quest(id), std::string::npos);
  return functions;
}

Json Story::stepsAhead(const Json& role, const Json& open) const {
  const Json steps = quest(open["id"]).value("steps", Json::array());
  std::size_t next = open["steps"];
  while (next > 0 && next < steps.size() && steps[next].value("inside", false)) --next;
  Json ahead = Json::array();
  for (; next < steps.size(); ++next) {
    const Json& step = steps[next];
    if (has(role["functions"], functionOf(step))) continue;  // it can't be celebrated again
    for (const auto& [name, kind] : KINDS) {
      if (!step.contains(name)) continue;
      ahead.push_back({{"stepID", next + 1},
                       {"autoJumpTime", step.value("seconds", 0)},
                       {"newbieType", kind},
                       {"newbieParameters", step[name]}});
    }
  }
  return ahead;
}

bool Story::isDone(const Json& role, const Json& open) const {
  const Json& form = quest(open["id"]);
  if (!form.contains("ends")) return stepsAhead(role, open).empty();
  return role["story"]["counts"].value(open["id"].dump(), 0) >= form.value("times", 1);
}

bool Story::opensByHand(const Json& role, const Json& open) const {
  const Json ahead = stepsAhead(role, open);
  return std::any_of(ahead.begin(), ahead.end(),
                     [](const Json& step) { return step["newbieType"] == KINDS.at("open"); });
}

bool Story::isTimely(int id) const {
  const Json& form = quest(id);
  const std::string contest = form.value("contest", ""), from = form.value("from", ""),
                    end = form.value("until", "");
  if (contest.empty()) return true;
  return isItsTurn(realm_, contest) && (from.empty() || !isBefore(realm_, contest, from)) &&
         (end.empty() || isBefore(realm_, contest, end));
}

void Story::count(Json& role, const std::string& deed, const Json& details) const {
  Json& counts = role["story"]["counts"];
  for (const auto& [id, quest] : quests_) {
    if (!isMeant(*quest.form, deed, details)) continue;
    const std::string key = std::to_string(id);
    counts[key] = std::min(counts.value(key, 0) + 1, quest.form->value("times", 1));
  }
}

Json Story::told(const Json& role, const Json& open) const {
  const Json& form = quest(open["id"]);
  const Json steps = stepsAhead(role, open);
  return {{"questID", open["id"]},
          {"title", form["title"]},
          {"description", form["text"]},
          {"bonuses", rewardsOf(realm_, form["brings"])},
          {"guideParameters", form.value("guide", Json::array())},
          {"isNewbie", steps.empty() ? 0 : 1},
          {"newbieID", steps.empty() ? Json(0) : open["id"]},
          {"newbieSteps", steps}};
}
