#include "Parade.h"

#include <algorithm>

#include "game/constant/BattleType.h"

namespace {

int take(Troop& troop, int percent) {
  const int loss = std::min(troop.left, (troop.most * percent + 99) / 100);
  troop.left -= loss;
  return loss;
}

Json record(int side, const Troop& troop, const Json& chosen, int result, int loss) {
  return {{"heroId", troop.id},
          {"actionType", chosen[0]},
          {"attackId", chosen[1]},
          {"hp", loss},
          {"curHp", troop.left},
          {"result", result},
          {"location", side},
          {"die", troop.left == 0},
          {"effectActions", Json::array()},
          {"extraInfo", Json::object()}};
}

void put(Json& record, int state) {
  if (state != 0) record["effectActions"].push_back({{"key", state}, {"value", 1}});
}

// The grounds hurt before anything else is seen.
Json suffer(Fight& fight, const Json& action) {
  if (!action.contains("ground")) return Json::object();
  const int side = 1 - action["by"].get<int>();
  const Json& ground = action["ground"];
  Troop& troop = fight.sides[side].front();
  fight.grounds[side] = {ground[0], ground[1]};
  const int loss = take(troop, ground[2]);
  return {{"GEHeroId", troop.id},
          {"GECurHp", troop.left},
          {"GEResult", ground[0]},
          {"GEHp", loss},
          {"GECurCount", ground[1]}};
}

Json play(Fight& fight, const Json& action) {
  const Json blow = {BattleType::ACTION_TYPE_SKILL, BattleType::ACTION_SKILL_ATTRACK};
  const int side = action["by"];
  const Json chose = action.value("chose", Json({blow, blow}));
  const int hurt = action.value("bounces", false) ? side : 1 - side;
  Troop& by = fight.sides[side].front();
  Json actor = record(side, by, chose[side], action.value("shows", 0), 0), targets = Json::array();
  put(actor, action.value("self", 0));
  for (std::size_t row = 0; row < action["hits"].size(); ++row) {
    if (row >= fight.sides[hurt].size()) break;
    const Json& hit = action["hits"][row];
    Troop& on = fight.sides[hurt][row];
    const int loss = take(on, hit[1]);
    targets.push_back(record(hurt, on, chose[1 - side], hit[0], loss));
    put(targets.back(), hit.size() > 2 ? hit[2].get<int>() : 0);
  }
  if (action.contains("back")) {
    const int loss = take(by, action["back"]);
    actor["curHp"] = by.left;
    actor["extraInfo"] = {{"HeroId", by.id},
                          {"CurHp", by.left},
                          {"Result", BattleType::ACTION_REVERSE},
                          {"Hp", loss}};
  }
  return {{"attackHero", Json::array({actor})}, {"defenseHeros", targets}};
}

}  // namespace

Json playWritten(Fight& fight, const Json& round) {
  std::vector<Json> suffered;
  for (const Json& action : round) suffered.push_back(suffer(fight, action));
  Json actions = Json::array();
  for (std::size_t i = 0; i < round.size(); ++i) {
    actions.push_back(play(fight, round[i]));
    actions.back()["defenseHeros"][0]["extraInfo"].update(suffered[i]);
  }
  for (auto& side : fight.sides) std::erase_if(side, [](const Troop& t) { return t.left == 0; });
  return actions;
}
