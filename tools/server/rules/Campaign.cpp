// The campaign: chapters that open one after the other, their stages, and the branches beside them.
#include "Campaign.h"

#include <algorithm>
#include <cmath>

#include "../Realm.h"
#include "Battle.h"
#include "Cards.h"
#include "Levels.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"
#include "tools/world/Geography.h"

using namespace CapitalType;

namespace {

constexpr int FIGHT = 1, BRANCH = 3;  // types of stages
constexpr int RESET = 10, WORN = 50, WORN_IF_LOST = 25, FINISHED = 100;
constexpr int FIRM = 400, SHAKEN = 50;    // what veterans are worth
constexpr geography::Point FEET{65, 66};  // where a stage's picture stands
const std::string CLOSED = "[此关尚未开启|This stage isn't open yet]";

const Json& chaptersOf(const Visitor& player) {
  return player.realm.script.table("campaign")["chapters"];
}

// {"won": {"3": 2}, "worn": {"1001": 50}}: victories, and how far branch stages are worn down.
// Those that have been open stay so: they are among the worn ones, if only with 0.
Json& progressOf(Visitor& player) {
  Json& progress = player.role()["campaign"];
  for (const char* part : {"won", "worn"}) progress.emplace(part, Json::object());
  return progress;
}

const Json* chapterOf(const Visitor& player, int id) {
  const Json& chapters = chaptersOf(player);
  const auto found =
      std::ranges::find_if(chapters, [id](const Json& each) { return each["id"] == id; });
  return found == chapters.end() ? nullptr : &*found;
}

int lastOf(const Json& chapter) {
  return chapter["from"].get<int>() + static_cast<int>(chapter["stages"].size()) - 1;
}

const Json* chapterWith(const Visitor& player, int stage) {
  const Json& chapters = chaptersOf(player);
  const auto found = std::ranges::find_if(
      chapters, [&](const Json& each) { return stage >= each["from"] && stage <= lastOf(each); });
  return found == chapters.end() ? nullptr : &*found;
}

const Json& stageOf(const Json& chapter, int stage) {
  return chapter["stages"][stage - chapter["from"].get<int>()];
}

bool isBranch(const Json& chapter) { return chapter.contains("of"); }

int wornOf(Visitor& player, int stage) {
  return progressOf(player)["worn"].value(std::to_string(stage), 0);
}

bool isFinished(Visitor& player, const Json& chapter, int stage) {
  if (isBranch(chapter)) return wornOf(player, stage) >= FINISHED;
  return progressOf(player)["won"].contains(std::to_string(stage));
}

// The one before it or, with 1, behind it on the main road.
const Json* neighbourOf(const Visitor& player, const Json& chapter, int step) {
  return isBranch(chapter) ? nullptr : chapterOf(player, chapter["id"].get<int>() + step);
}

bool isOpen(Visitor& player, const Json& chapter) {
  if (isBranch(chapter))
    return isFinished(player, *chapterOf(player, chapter["of"]), chapter["after"]);
  const Json* before = neighbourOf(player, chapter, -1);
  return !before || isFinished(player, *before, lastOf(*before));
}

// Even if the stage before it has begun anew since: who has won there twice had worn it down.
bool hasBeenOpen(Visitor& player, int stage) {
  const Json &progress = progressOf(player), &won = progress["won"];
  const std::string key = std::to_string(stage);
  return progress["worn"].contains(key) || won.contains(key) ||
         won.value(std::to_string(stage - 1), 0) > 1;
}

bool isUnlocked(Visitor& player, const Json& chapter, int stage) {
  if (stage == chapter["from"]) return isOpen(player, chapter);
  return isFinished(player, chapter, stage - 1) ||
         (isBranch(chapter) && hasBeenOpen(player, stage));
}

int levelOf(const Json& chapter, int stage) {
  const int first = chapter["levels"][0], last = chapter["levels"][1];
  const int steps = static_cast<int>(chapter["stages"].size()) - 1;
  return first + (last - first) * (stage - chapter["from"].get<int>()) / steps;
}

Json recordOf(Visitor& player, const Json& chapter, int stage, const geography::Point& at) {
  const Json& form = stageOf(chapter, stage);
  const Json card = form.value("card", Json());
  return {
      {"raidID", stage},
      {"raidName", form["name"]},
      {"previousRaidID", stage == chapter["from"] ? 0 : stage - 1},
      {"finished", isFinished(player, chapter, stage) ? 1 : 0},
      {"unlocked", isUnlocked(player, chapter, stage) ? 1 : 0},
      {"unlockLevel", levelOf(chapter, stage)},
      {"raidIcon", form["icon"]},
      {"outputIcon", form.value("output", 0)},
      {"raidType", isBranch(chapter) ? BRANCH : FIGHT},
      {"positionX", std::lround(at.x - FEET.x)},
      {"positionY", std::lround(at.y - FEET.y)},
      {"difficulty", form["enemies"].size()},
      {"dropHeroHeadIcon",
       card.is_null() ? Json(0) : player.realm.script.table("cards")["cards"][card.dump()]["face"]},
      {"percentage", wornOf(player, stage)}};
}

Json branchOf(Visitor& player, const Json& chapter) {
  for (const Json& each : chaptersOf(player)) {
    if (each.value("of", Json()) != chapter["id"]) continue;
    return {{"branchChapterID", each["id"]},
            {"branchChapterName", each["name"]},
            {"branchChapterUnlocked", isOpen(player, each) ? 1 : 0}};
  }
  return Json::object();
}

Json nameOf(const Json* chapter, const std::string& as) {
  if (!chapter) return Json::object();
  return {{as + "ChapterID", (*chapter)["id"]},
          {as + "ChapterName", (*chapter)["name"]},
          {as + "BackgroundImage", (*chapter)["picture"]}};
}

void tellChapter(Visitor& player, const Json& chapter) {
  const int first = chapter["from"], last = lastOf(chapter);
  const geography::Line way = geography::chapterWay(chapter["picture"], last - first + 1);
  Json stages = Json::array();
  for (int stage = first; stage <= last; ++stage)
    stages.push_back(recordOf(player, chapter, stage, way[stage - first]));
  Json told = {{"chapterID", chapter["id"]},
               {"chapterName", chapter["name"]},
               {"backgroundImage", chapter["picture"]},
               {"isBranch", isBranch(chapter) ? 1 : 0},
               {"finished", isFinished(player, chapter, last) ? 1 : 0},
               {"raids", stages}};
  told.update(branchOf(player, chapter));
  told.update(nameOf(
      isBranch(chapter) ? chapterOf(player, chapter["of"]) : neighbourOf(player, chapter, -1),
      "previous"));
  told.update(nameOf(neighbourOf(player, chapter, 1), "next"));
  player.say("GC_RAID_CHAPTER_INFO", {{"chapter", told}});
  progressOf(player)["shown"] = chapter["id"];
}

const Json& reached(Visitor& player) {
  const Json* chapter = &chaptersOf(player).front();
  for (const Json* next = chapter; next && isOpen(player, *next);
       next = neighbourOf(player, *next, 1))
    chapter = next;
  return *chapter;
}

std::string showChapter(Visitor& player, const Json& asked) {
  const int id = asked["chapterID"], marked = asked["raidID"];
  Json& progress = progressOf(player);
  const int fought = progress.value("fought", 0);
  progress["fought"] = 0;
  const Json* chapter =
      id > 0 ? chapterOf(player, id) : chapterWith(player, marked > 0 ? marked : fought);
  const bool isThere = chapter && isOpen(player, *chapter);
  if (!isThere && id > 0) return "[先通关本章|Win this chapter first]";
  tellChapter(player, isThere ? *chapter : reached(player));
  return {};
}

bool hasHeroOf(Visitor& player, int level) {
  return std::ranges::any_of(player.role()["heroes"], [&](const Json& hero) {
    return hero["level"] >= level && hero.value("isWaiting", 0) == 0;
  });
}

// What is won again brings half.
Json rewardOf(const Json& form, int level, bool isFirst) {
  const int part = isFirst ? 1 : 2;
  Json brings = {{std::to_string(TYPE_SILVER), (300 + 100 * level) / part},
                 {std::to_string(TYPE_CHARACTER_EXP), experienceAt(level) / part}};
  const int output = form.value("output", 0);
  if (output == TYPE_GOLD_GIFT) {
    brings[std::to_string(output)] = isFirst ? 30 : 5;
  } else if (output != 0) {
    const std::string key = std::to_string(output);
    brings[key] =
        brings.value(key, 0) + (output == TYPE_HERO_SPIRIT ? 5 : 100) * (level + 4) / part;
  }
  return brings;
}

// What would help his army most at a stage of this level, by the names of campaign.json.
const char* needOf(Visitor& player, int level) {
  int men = 0, most = 0, levels = 0, count = 0;
  for (const Json& hero : player.role()["heroes"]) {
    if (hero.value("isWaiting", 0) != 0) continue;
    men += hero["hp"].get<int>(), most += hero["hpMax"].get<int>();
    levels += hero["level"].get<int>(), ++count;
  }
  return men * 10 < most * 8 ? "refill" : levels < level * count ? "train" : "tactics";
}

std::string attack(Visitor& player, const Json& asked) {
  const int stage = asked["raidID"];
  const Json* chapter = chapterWith(player, stage);
  if (!chapter || !isUnlocked(player, *chapter, stage)) return CLOSED;
  const int level = levelOf(*chapter, stage);
  if (player.number(ROLEBASE_LEVEL) < level) return "[主公等级不足|Your level is too low]";
  if (isBranch(*chapter) && isFinished(player, *chapter, stage)) return CLOSED;
  const Json& form = stageOf(*chapter, stage);
  const int veterans = form.value("veterans", 0);
  const bool standFirm = veterans > 0 && !hasHeroOf(player, veterans);
  const bool isFirst = !progressOf(player)["won"].contains(std::to_string(stage));
  Json battle = player.realm.script.table("campaign")["grounds"][form["ground"]];
  battle.update({{"type", 0},
                 {"title", form["name"]},
                 {"text", form[veterans > 0 && !standFirm ? "shaken" : "text"]},
                 {"enemies", form["enemies"]},
                 {"country", (*chapter)["country"]},
                 {"level", level},
                 {"worth", form.value("worth", (*chapter)["worth"])},
                 {"isSure", form.value("isSure", false)},
                 {"brings", rewardOf(form, level, isFirst)},
                 {"of", stage}});
  Json& progress = progressOf(player);
  const Json& advice = player.realm.script.table("campaign")["advice"];
  if (!form.value("isSure", false) && !progress.value("isTaught", false))
    battle["says"] = Json::array({advice["tactics"]});
  progress["needs"] = standFirm ? "drill" : needOf(player, level);
  if (veterans > 0) battle["worth"] = standFirm ? FIRM : SHAKEN;
  if (standFirm)
    battle["ifLost"] = "[须有|You need a level ]" + std::to_string(veterans) +
                       "[级武将，方可撼动守军| hero to break them]";
  if (isFirst && form.contains("card")) {
    const Json& card = player.realm.script.table("cards")["cards"][form["card"].dump()];
    battle["ifWon"] = "[获得武将卡：|New card: ]" + card["name"].get<std::string>();
  }
  return fight(player, battle, "campaign");
}

void ended(Visitor& player, bool isWon, const Json& of) {
  const int stage = of;
  const std::string key = std::to_string(stage);
  const Json& chapter = *chapterWith(player, stage);
  Json& progress = progressOf(player);
  if (isBranch(chapter)) {
    const int by = isWon ? WORN : WORN_IF_LOST;
    const int most = isWon ? FINISHED : FINISHED - WORN_IF_LOST;  // its flag takes a victory
    progress["worn"][key] = std::min(most, wornOf(player, stage) + by);
  }
  player.report("stage fought", {{"stage", stage}});
  const bool leadsOn = isWon && !isBranch(chapter) && stage == lastOf(chapter);
  progress["fought"] = leadsOn ? 0 : stage;  // the map opens there once more
  const int wins = progress["won"].value(key, 0) + (isWon ? 1 : 0);
  if (isWon) progress["won"][key] = wins;
  // Who has left the battle may wait before its map.
  if (progress.value("shown", 0) == chapter["id"]) tellChapter(player, chapter);
  if (!isWon) return;
  const Json card = stageOf(chapter, stage).value("card", Json());
  if (wins == 1 && !card.is_null()) gainCard(player, card);
  player.report("stage won", {{"stage", stage}});
}

std::string reset(Visitor& player, const Json& parameters) {
  const int stage = parameters.empty() ? 0 : parameters[0].get<int>();
  const Json* chapter = chapterWith(player, stage);
  if (!chapter || !isBranch(*chapter) || !isFinished(player, *chapter, stage))
    return "[此关无需重置|This stage can't be reset]";
  Json& worn = progressOf(player)["worn"];
  worn[std::to_string(stage)] = 0;
  worn.emplace(std::to_string(stage + 1), 0);
  tellChapter(player, *chapter);
  return {};
}

// After a defeat the advisor says what helps.
std::string console(Visitor& player, const Json&) {
  const Json& advice = player.realm.script.table("campaign")["advice"];
  const std::string need = progressOf(player).value("needs", "refill");
  player.say("GC_DIALOGUE_CONTENT", {{"steps", Json::array({advice[need]})}});
  return {};
}

const Requests REQUESTS{{"CG_REQUEST_RAID_CHAPTER_INFO", showChapter},
                        {"CG_REQUEST_RAID_INFO", attack},
                        {"CG_REQUEST_BATTLEFAIL_DIALOGUE", console}};
const Deeds DEEDS{{"battle words", [](Visitor& player, const std::string&, const Json&) {
                     progressOf(player)["isTaught"] = true;
                   }}};
const PaidActions PAID{{ConsumeType::BRANCH_RAID_RESET, {RESET, reset}}};
const BattleEnds ENDS{{"campaign", ended}};

}  // namespace

int nextStageTo(Visitor& player, int stage) {
  const Json* chapter = chapterWith(player, stage);
  if (!chapter) return stage;
  const int first = (*chapter)["from"];
  if (!isOpen(player, *chapter))
    return nextStageTo(player, isBranch(*chapter) ? (*chapter)["after"].get<int>() : first - 1);
  int next = first;
  while (next < stage && isUnlocked(player, *chapter, next + 1)) ++next;
  return next;
}
