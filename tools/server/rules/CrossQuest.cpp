// The quest in which countries of several servers meet. Scripts move it on from phase to phase.
#include "World.h"

namespace {

const Json& quest(Visitor& player) { return player.realm.script.table("crossquest"); }
Json& phase(Visitor& player) {
  Json& state = player.realm.state["crossquest"];
  if (state.is_null()) state = "trailer";
  return state;
}

std::string tellCity(Visitor& player, const Json& asked) {
  for (const Json& city : quest(player)["cities"]) {
    if (city["body"]["cityId"] != asked["cityId"]) continue;
    Json told = city["body"];
    const std::string id = std::to_string(asked["cityId"].get<int>());
    told["characterRankInfo"]["bonusReceived"] = player.role()["crossquest"].contains(id) ? 1 : 0;
    player.say(city["message"], told);
    return {};
  }
  return "[没有这座城|No such city]";
}

std::string open(Visitor& player, const Json&) {
  if (phase(player) == "trailer") {
    player.say("GC_TRAILER_PANEL_INFO", quest(player)["trailer"]);
  } else if (phase(player) == "match") {
    Json told = quest(player)["match"];
    told["situations"] = situation(player.realm);
    player.say("GC_MATCH_PANEL_INFO", told);
  } else {
    return tellCity(player, {{"cityId", quest(player)["info"]["questCityIds"][0]}});
  }
  return {};
}

std::string claim(Visitor& player, const Json& asked) {
  const std::string id = std::to_string(asked["cityId"].get<int>());
  for (const Json& city : quest(player)["cities"]) {
    if (city["body"]["cityId"] != asked["cityId"]) continue;
    if (player.role()["crossquest"].contains(id)) return "[奖励已领取|Already claimed]";
    player.role()["crossquest"][id] = true;
    player.gain(city["body"]["characterRankInfo"]["rankBonuses"]);
  }
  return tellCity(player, asked);
}

void move(Visitor& player, const char* next) {
  phase(player) = next;
  if (std::string("battle") == next) {
    player.say("GC_CROSS_QUEST_START", {{"start", 1}});
    player.say("GC_CROSS_QUEST_INFO", quest(player)["info"]);
  } else if (std::string("trailer") == next) {
    player.say("GC_CROSS_QUEST_OVER");
  }
}

const Requests REQUESTS{
    {"CG_OPEN_CROSS_QUEST_PANEL", open},
    {"CG_CROSS_QUEST_PANEL", tellCity},
    {"CG_CROSS_QUEST_BONUS_RECEIVE", claim},
    {"CG_GET_HELP_DESC",
     [](Visitor& player, const Json& asked) {
       player.say("GC_GET_HELP_DESC", {{"id", asked["id"]}, {"descs", quest(player)["help"]}});
       return std::string();
     }},
    {"CG_CROSS_SCROCE_RANK_PANEL", [](Visitor& player, const Json&) {
       player.say("GC_CROSS_SCROCE_RANK_PANEL", {{"models", quest(player)["scores"]}});
       return std::string();
     }}};

const Deeds SHOWS{{"login",
                   [](Visitor& player, const std::string&, const Json&) {
                     if (phase(player) == "battle")
                       player.say("GC_CROSS_QUEST_START", {{"start", 1}});
                   }},
                  {"show quest-match",
                   [](Visitor& player, const std::string&, const Json&) { move(player, "match"); }},
                  {"show quest-battle", [](Visitor& player, const std::string&,
                                           const Json&) { move(player, "battle"); }},
                  {"show quest-city",
                   [](Visitor& player, const std::string&, const Json&) { open(player, {}); }},
                  {"show quest-over", [](Visitor& player, const std::string&, const Json&) {
                     move(player, "trailer");
                   }}};

}  // namespace
