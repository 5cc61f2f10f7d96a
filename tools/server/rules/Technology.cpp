// Research: paid step by step, then it takes its time.
#include "../Realm.h"
#include "Areas.h"
#include "Effects.h"
#include "Roster.h"
#include "game/constant/ConsumeType.h"

namespace {

// The kinds of rewards that pay for a step.
constexpr std::pair<const char*, int> COSTS[] = {
    {"silver", 3}, {"wood", 4}, {"steel", 5}, {"food", 7}};
constexpr const char *RESEARCH = "research", *TECHNOLOGIES = "technologies";
constexpr int GOLD_FOR_HALF_AN_HOUR = 5;

const Json* formOf(const Visitor& player, const Json& id) {
  for (const Json& form : player.realm.script.table(TECHNOLOGIES)) {
    if (form["id"] == id) return &form;
  }
  return nullptr;
}

Json& stateOf(Visitor& player, const Json& id) {
  Json& state = player.role()["technologies"][id.dump()];
  if (state.is_null()) state = {{"steps", 0}, {"done", false}};
  return state;
}

Json infoOf(Visitor& player, const Json& form) {
  const Json& state = stateOf(player, form["id"]);
  const bool isOpen = !form.contains("after") || stateOf(player, form["after"])["done"];
  const Json* before = form.contains("after") ? formOf(player, form["after"]) : nullptr;
  Json info = {{"techID", form["id"]},
               {"name", form["name"]},
               {"icon", form["id"]},
               {"unlocked", isOpen ? 1 : 0},
               {"unlockDescription", "[先完成前置科技|Needs another technology first]"},
               {"effectDescription", effectText(player.realm, TECHNOLOGIES, form["id"])},
               {"investStep", state["steps"]},
               {"totalInvestStep", form["steps"]},
               {"researched", state["done"] ? 1 : 0},
               {"totalResearchTime", form["seconds"]},
               {"leftResearchTime", player.timers().left(RESEARCH, form["id"])}};
  if (before) {
    const std::string name = (*before)["name"];
    const auto bar = name.find('|');
    info["unlockDescription"] = "[先研究“" + name.substr(1, bar - 1) + "”|Research " +
                                name.substr(bar + 1, name.size() - bar - 2) + " first]";
  }
  constexpr std::pair<const char*, const char*> FIELDS[] = {{"silver", "investSilverCost"},
                                                            {"wood", "investWoodCost"},
                                                            {"food", "investFoodCost"},
                                                            {"steel", "investSteelCost"}};
  for (const auto& [cost, field] : FIELDS) info[field] = form.value(cost, 0);
  return info;
}

void tell(Visitor& player, const Json& form) {
  player.say("GC_TECHNOLOGY_INFO_UPDATE", {{"technology", infoOf(player, form)}});
}

std::string tellAll(Visitor& player, const Json&) {
  Json list = Json::array();
  for (const Json& form : player.realm.script.table(TECHNOLOGIES))
    list.push_back(infoOf(player, form));
  player.say("GC_TECHNOLOGY_LIST", {{"technologies", list}});
  return {};
}

std::string invest(Visitor& player, const Json& asked) {
  const Json* form = formOf(player, asked["techID"]);
  if (!form || infoOf(player, *form)["unlocked"] != 1) return "[科技尚未开启|Not open yet]";
  Json& state = stateOf(player, (*form)["id"]);
  if (state["steps"] >= (*form)["steps"]) return "[投入已满|Fully funded]";
  std::vector<Price> prices;
  for (const auto& [cost, kind] : COSTS) prices.push_back({form->value(cost, 0), kind});
  if (const std::string lacking = player.pay(prices); !lacking.empty()) return lacking;
  state["steps"] = state["steps"].get<int>() + 1;
  tell(player, *form);
  return {};
}

std::string research(Visitor& player, const Json& asked) {
  const Json* form = formOf(player, asked["techID"]);
  if (!form) return "[科技尚未开启|Not open yet]";
  const Json& state = stateOf(player, (*form)["id"]);
  if (state["done"] || state["steps"] < (*form)["steps"] ||
      player.timers().left(RESEARCH, (*form)["id"]))
    return "[还不能研究|Not ready yet]";
  player.timers().start(RESEARCH, std::chrono::seconds((*form)["seconds"].get<int>()),
                        (*form)["id"]);
  tell(player, *form);
  return {};
}

void finish(Visitor& player, const Json& id) {
  const Json* form = formOf(player, id);
  if (!form) return;
  stateOf(player, id)["done"] = true;
  strengthenHeroes(player);
  tellSpeeds(player);
  tell(player, *form);
  for (const Json& next : player.realm.script.table(TECHNOLOGIES)) {
    if (next.value("after", Json()) == id) tell(player, next);
  }
  player.report("researched", {{"technology", id}});
}

Json researched(Visitor& player) {
  Json ids = Json::array();
  for (const auto& [id, state] : player.role()[TECHNOLOGIES].items()) {
    if (state["done"]) ids.push_back(std::stoi(id));
  }
  return ids;
}

Price hurryPrice(Visitor& player, const Json& parameters) {
  const int left = parameters.empty() ? 0 : player.timers().left(RESEARCH, parameters[0]);
  return {(left + 1799) / 1800 * GOLD_FOR_HALF_AN_HOUR};
}

std::string hurry(Visitor& player, const Json& parameters) {
  if (parameters.empty() || !player.timers().left(RESEARCH, parameters[0]))
    return "[研究已经完成|The research is done]";
  player.timers().stop(RESEARCH, parameters[0]);
  finish(player, parameters[0]);
  return {};
}

const Effects EFFECTS{{TECHNOLOGIES, researched}};
const Requests REQUESTS{{"CG_REQUEST_TECHNOLOGY_LIST", tellAll},
                        {"CG_TECHNOLOGY_INVEST", invest},
                        {"CG_TECHNOLOGY_RESEARCH", research}};
const PaidActions PAID{{ConsumeType::TECH_RESEARCH_CD, {hurryPrice, hurry}}};
const RoleEnds ENDS{{RESEARCH, finish}};

}  // namespace
