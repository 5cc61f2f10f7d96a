// The quests that lead a player through the game, with the tutorial that they carry.
#include "Quests.h"

#include <algorithm>

#include "../Console.h"
#include "Campaign.h"
#include "Story.h"
#include "Turns.h"
#include "World.h"

namespace {

constexpr const char* FIRST = "firstQuest";  // of new players, if not the first of all
constexpr const char* LOST = "battle lost";
constexpr const char* GOALS = "goals";  // of the quests that were told, by their ids

// Offers what comes next, and withdraws what has to wait. Returns whether there was something.
bool advance(Visitor& player, const Story& story) {
  const std::vector<int> due = story.due(player.role());
  Json& state = player.role()["story"];
  const auto gone = std::erase_if(state["open"].get_ref<Json::array_t&>(), [&](const Json& open) {
    return !story.isTimely(open["id"]) && !story.isDone(player.role(), open);
  });
  for (const int id : due) {
    const Json& form = story.quest(id);
    const bool isLed = state.value("isLed", true);
    const std::size_t steps = isLed ? 0 : form.value("steps", Json::array()).size();
    state["open"].push_back({{"id", id}, {"steps", steps}});
    if (form.contains("sets")) player.setNumbers(byProperty<int>(form["sets"]));
  }
  openFunctions(player);
  return !due.empty() || gone > 0;
}

// Where a quest's guide leads today: its city may fall, and a stage opens with the one before it.
Json goalOf(Visitor& player, const Json& guide) {
  constexpr const char *STAGE = "3", *FOREIGN = "foreign";
  if (guide.size() < 2) return {};
  if (guide[1] == FOREIGN) return std::to_string(nearestForeign(player));
  if (guide[0] != STAGE) return guide[1];
  return std::to_string(nextStageTo(player, std::stoi(guide[1].get<std::string>())));
}

Json told(Visitor& player, const Story& story, const Json& open) {
  Json quest = story.told(player.role(), open);
  Json& guide = quest["guideParameters"];
  if (guide.size() > 1) guide[1] = goalOf(player, guide);
  return quest;
}

bool hasGoalChanged(Visitor& player, const Story& story) {
  const Json& open = player.role()["story"]["open"];
  return std::ranges::any_of(open, [&](const Json& each) {
    const Json guide = story.quest(each["id"]).value("guide", Json::array());
    return player.told[GOALS].value(each["id"].dump(), Json()) != goalOf(player, guide);
  });
}

// A reward that was never claimed is offered again to each new link.
void tellFinished(Visitor& player, const Story& story) {
  for (const Json& open : player.role()["story"]["open"]) {
    const std::string id = open["id"].dump();
    if (player.told.contains(id) || !story.isDone(player.role(), open)) continue;
    player.told[id] = true;
    player.say("GC_QUEST_FINISH", told(player, story, open));
  }
}

// Whoever was beaten does another quest before he is called to fight again.
bool isBeaten(Visitor& player) {
  const Json& state = player.role()["story"];
  return state.value("beaten", -1) == static_cast<int>(state["done"].size());
}

// The city points at the first of them, and only that one is led by hand: a fight between windows,
// what opens something, what leads on, or else what a player learns first.
void tellQuests(Visitor& player, const Story& story) {
  Json open = player.role()["story"]["open"];
  const bool isCalled = !isBeaten(player);
  const auto place = [&](const Json& each) {
    const Json& form = story.quest(each["id"]);
    return std::tuple(!(isCalled && form.value("calls", false)),
                      !story.opensByHand(player.role(), each), !form.value("leads", false),
                      form.value("lasts", false), story.before(each["id"]).size());
  };
  std::stable_sort(open.begin(), open.end(),
                   [&](const Json& a, const Json& b) { return place(a) < place(b); });
  Json quests = Json::array();
  player.told[GOALS] = Json::object();
  for (const Json& each : open) {
    quests.push_back(told(player, story, each));
    const Json& guide = quests.back()["guideParameters"];
    player.told[GOALS][each["id"].dump()] = guide.size() < 2 ? Json() : guide[1];
    if (quests.size() > 1)
      quests.back().update({{"isNewbie", 0}, {"newbieID", 0}, {"newbieSteps", Json::array()}});
  }
  player.say("GC_QUEST_LIST", {{"questType", 1}, {"quests", quests}});
}

std::string questList(Visitor& player, const Json& asked) {
  if (asked["questType"] != 1) {
    player.say("GC_QUEST_LIST", {{"questType", asked["questType"]}});
    return {};
  }
  const Story story(player.realm);
  advance(player, story);
  tellQuests(player, story);
  player.told["list"] = true;
  return {};
}

Json* find(Visitor& player, const Json& id) {
  for (Json& open : player.role()["story"]["open"]) {
    if (open["id"] == id) return &open;
  }
  return nullptr;
}

// The client may have left out steps before this one.
std::string finishStep(Visitor& player, const Json& asked) {
  Json* quest = find(player, asked["newbieID"]);
  if (quest) {
    (*quest)["steps"] = std::max((*quest)["steps"].get<int>(), asked["stepID"].get<int>());
    openFunctions(player);
  }
  player.say("GC_NEXT_NEWBIE_STEP", asked);
  // Another quest may have steps, too, which begin when it is the first of the list.
  const Story story(player.realm);
  const bool wasLast = quest && story.told(player.role(), *quest)["isNewbie"] == 0;
  if (wasLast && !story.isDone(player.role(), *quest)) tellQuests(player, story);
  return {};
}

std::string claim(Visitor& player, const Json& asked) {
  const Story story(player.realm);
  Json& state = player.role()["story"];
  const Json* quest = find(player, asked["questID"]);
  if (quest && story.isDone(player.role(), *quest)) {
    const Json rewards = story.told(player.role(), *quest)["bonuses"];
    state["done"].push_back(asked["questID"]);
    state["open"].erase(state["open"].begin() + (quest - &state["open"][0]));
    openFunctions(player);
    player.gain(rewards);
  }
  // Without it the client would wait for ever, whatever it claimed. Then it asks for the next ones.
  player.say("GC_QUEST_BONUS_RECEIVE_SUCCESS");
  return {};
}

void bringTo(Visitor& player, int id) {
  const Story story(player.realm);
  Json& state = player.role()["story"];
  state["open"] = Json::array();
  state["done"] = story.before(id);
  state["isLed"] = false;
  advance(player, story);
}

void hear(Visitor& player, const std::string& deed, const Json& details) {
  const Json& own = player.role()["story"];
  const bool isNew = own["open"].empty() && own["done"].empty();
  if (deed == "login" && isNew && player.realm.state.contains(FIRST)) {
    bringTo(player, player.realm.state[FIRST]);
  }
  const Story story(player.realm);
  story.count(player.role(), deed, details);
  if (deed == LOST) player.role()["story"]["beaten"] = own["done"].size();
  if (!player.told.contains("list")) return;  // the city isn't there yet
  const bool asksItself = deed == "CG_RECEIVE_QUEST_BONUS";
  if (!asksItself && (advance(player, story) || deed == LOST || hasGoalChanged(player, story)))
    tellQuests(player, story);
  tellFinished(player, story);
}

Json skipTo(Desk& desk, Line& line) {
  const int id = std::stoi(line.word());
  desk.realm.state[FIRST] = id;
  return desk.each([&](Visitor& player) {
    bringTo(player, id);
    if (player.told.contains("list")) tellQuests(player, Story(player.realm));
  });
}

const Requests REQUESTS{{"CG_REQUEST_QUEST_LIST", questList},
                        {"CG_FINISH_NEWBIE_STEP", finishStep},
                        {"CG_RECEIVE_QUEST_BONUS", claim}};
const Deeds DEEDS{{"", hear}};
const Commands COMMANDS{
    {"quest",
     {skipTo,
      "ID: brings every player to this quest, also new ones, as if all before it were done, "
      "and leads them by hand no more; 0: behind all but those of the contests"}}};

}  // namespace

void openFunctions(Visitor& player) {
  Json& known = player.role()["functions"];
  Json fresh = Json::array();
  for (const int id : Story(player.realm).opened(player.role())) {
    if (std::find(known.begin(), known.end(), id) != known.end()) continue;
    known.push_back(id);
    fresh.push_back(id);
  }
  if (fresh.empty()) return;
  player.say("GC_OPEN_NEW_FUNC_LIST", {{"functions", fresh}});
  tellTurns(player);
}

bool hasOpened(Visitor& player, int function) {
  return std::ranges::count(player.role()["functions"], Json(function)) > 0;
}

void mendQuests(Visitor& player) { Story(player.realm).mend(player.role()); }
