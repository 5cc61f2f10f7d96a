// Now and then something happens in a city of the player's country.
#include "Battle.h"
#include "Goods.h"
#include "Levels.h"
#include "World.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"

namespace {

constexpr auto LASTS = 1800s, PAUSE = 900s;

Json& events(Visitor& player) {
  Json& all = player.role()["events"];
  if (all.is_null()) all = Json::object();
  return all;
}

void happen(Visitor& player, int city, const Json& form) {
  Json event = form;
  event["cityId"] = city;
  events(player)[std::to_string(city)] = event;
  player.timers().start("city event", LASTS, city);
}

void finish(Visitor& player, const Json& city) {
  const std::string key = std::to_string(city.get<int>());
  if (!events(player).contains(key)) return;
  const Json event = events(player)[key];
  events(player).erase(key);
  player.timers().stop("city event", city);
  player.say("GC_EVENT_FINISH", {{"cityId", city}, {"eventId", event["eventId"]}});
}

// The parameters of an option: what it is about, the reward's kind and amount, and a second pair.
std::string answer(Visitor& player, const Json& asked) {
  constexpr int DONATION = 2, BATTLE = 4;
  const std::string key = std::to_string(asked["cityId"].get<int>());
  if (!events(player).contains(key)) return "[事件已结束|It is over]";
  const Json event = events(player)[key];
  const bool isSecond = !asked["parms"].empty() && asked["parms"][0] == 1;
  const Json option = event.value(isSecond ? "bonusBParms" : "bonusAParms", Json::array());
  if (event["eventType"] == BATTLE) {
    Json brings = amounts(
        {{CapitalType::TYPE_CHARACTER_EXP, experienceAt(player.number(ROLEBASE_LEVEL))}});
    brings[option[1].dump()] = option[2];
    const std::string why = fight(player,
                                  {{"type", BattleType::BATTLE_TYPE_RANDOMEVENT},
                                   {"brings", brings},
                                   {"of", {{"city", asked["cityId"]}, {"brings", option}}}},
                                  "event");
    if (why.empty()) finish(player, asked["cityId"]);
    return why;
  }
  if (event["eventType"] == DONATION && option.size() > 4) {
    const std::string lacking = player.pay({option[4].get<int>(), option[3].get<int>()});
    if (!lacking.empty()) return lacking;
  }
  if (option.size() > 2) player.gain(option[1].get<int>(), option[2].get<int>());
  finish(player, asked["cityId"]);
  return {};
}

const Requests REQUESTS{{"CG_DO_EVENT", answer}};

// Scripts want the next one at their word.
void goOn(Visitor& player, const Json&) {
  if (!player.realm.isKept) return;
  tellEvents(player);
  player.timers().start("quiet", PAUSE);
}

const RoleEnds ENDS{{"city event", finish}, {"quiet", goOn}};
const BattleEnds BATTLE_ENDS{{"event", [](Visitor& player, bool isWon, const Json& of) {
                                const Json& option = of["brings"];
                                if (!isWon && option.size() > 4)  // a victory's is among the spoils
                                  player.gain(option[3].get<int>(), option[4].get<int>());
                              }}};

// One in each of the first cities, and in each of them another one the next time.
void showEvents(Visitor& player, const std::string&, const Json&) {
  const Json& forms = player.realm.script.table("events");
  const auto turn = player.role().value("eventTurn", std::size_t{0});
  player.role()["eventTurn"] = turn + 1;
  int city = 0;
  for (std::size_t i = 0; i < forms.size(); ++i) {
    do ++city;
    while (city < cityCount() && !isOwn(player, city));
    happen(player, city, forms[(turn + i) % forms.size()]);
  }
  tellEvents(player);
}

const Deeds SHOWS{{"show city-events", showEvents}};

}  // namespace

void tellEvents(Visitor& player) {
  const Json& forms = player.realm.script.table("events");
  if (events(player).empty() && player.timers().left("quiet") == 0) {
    const int country = player.number(ROLEBASE_COUNTRY);  // in its capital
    happen(player, country, forms[player.realm.draw(static_cast<int>(forms.size()))]);
    player.timers().start("quiet", PAUSE);
  }
  Json list = Json::array();
  for (const auto& [city, event] : events(player).items()) {
    Json told = event;
    told["eventFinishTime"] = player.timers().left("city event", event["cityId"]);
    list.push_back(told);
  }
  player.say("GC_EVENT_INFOS", {{"eventInfos", list}});
}
