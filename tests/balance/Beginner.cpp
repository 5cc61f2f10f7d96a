/*
 * Plays the game as a simple player would, by sending requests to the server's rules and fighting
 * the battles that follow. Each turn of play() either follows a quest or looks after gear, heroes,
 * stores and buildings and then seeks a battle. Requests that the rules may refuse go through
 * does(), which also lets time pass, and battles go through dares(), which keeps in beaten_ where
 * he lost. Most steps return whether something came of them, and the callers use that to choose
 * the next one.
 */
#include "Beginner.h"

#include <numeric>

#include "game/constant/ConsumeType.h"
#include "server/rules/Items.h"
#include "server/rules/Plots.h"
#include "server/rules/Story.h"

namespace {

// What a request and a pause for reading or fighting cost on the game's clock.
constexpr auto TAP = 5s, READING = 40s;
// Stages with numbers above BRANCHES lie off the main road.
constexpr int BRANCHES = 1000, BAG = 1, WORN = 2, PLACES = 6;
constexpr int WEAPONS = 1601, RESEARCH = 1401, ENHANCEMENT = 76, OFFERINGS = 1001, SHOP = 1301,
              DRILLS = 1425, TRAINING = 1104, TOWER = 5001, ARENA = 58, EXPEDITION = 5501;

// What some deeds need to be more than a word: they cost something.
const std::map<std::string, Json> ASKED{{"CG_RECURIT_HERO", {{"heroID", 43}, {"heroType", 1}}},
                                        {"CG_TECHNOLOGY_INVEST", {{"techID", 1}}},
                                        {"CG_START_MAKE_WEAPON", {{"weaponID", 1}}},
                                        {"CG_START_SACRIFICE", {{"modeID", 1}}}};

}  // namespace

void Beginner::play(ServerClock::Time time) {
  // The end is looked at only between turns, so a turn that has begun is finished even if it runs
  // over the time. Each path through the loop lets time pass, even when all requests are refused.
  for (const auto end = realm.clock.now() + time; realm.clock.now() < end; heard.clear()) {
    // About two turns in three try the quests first; if no quest can be followed, the turn goes on
    // as usual.
    if (realm.draw(3) > 0 && followsQuests()) continue;
    equip();
    shop();
    teach();
    arm();
    offer();
    build(1 + realm.draw(AREAS));
    const bool isForHonour = realm.draw(3) == 0;
    // One turn in three tries the contests before the campaign, the others the campaign first. If
    // neither gives a battle, he waits, so that men and stores can grow.
    if (!(isForHonour && competes()) && !campaigns() && !competes()) pass(READING);
  }
}

std::vector<int> Beginner::heroLevels() {
  std::vector<int> levels;
  for (const Json& hero : visitor.role()["heroes"])
    if (hero["isWaiting"] == 0) levels.push_back(hero["level"]);
  return levels;
}

int Beginner::strength() {
  const std::vector<int> levels = heroLevels();
  return std::accumulate(levels.begin(), levels.end(), 0);
}

int Beginner::stagesWon() {
  const Json progress = visitor.role()["campaign"];
  const Json won = progress.is_null() ? Json::object() : progress["won"];
  // Counts without gaps from stage 1: with 1, 2 and 4 won, the answer is 2.
  int stage = 0;
  while (won.contains(std::to_string(stage + 1))) ++stage;
  return stage;
}

bool Beginner::isOpen(int function) {
  return std::ranges::count(visitor.role()["functions"], Json(function)) > 0;
}

bool Beginner::does(const std::string& request, const Json& asked) {
  // The tap is paid before the rule is asked, so a refusal costs time too. Loops that repeat a
  // request rely on this to move the clock.
  pass(TAP);
  const Rule* rule = Requests::find(request);
  // An answer that isn't empty is a refusal. A request without a rule counts as done.
  if (rule && !(*rule)(visitor, asked).empty()) return false;
  visitor.report(request, asked);
  return true;
}

bool Beginner::pays(int kind, const Json& parameters) {
  return does("CG_CONFIRM_CONSUME", {{"consumeType", kind}, {"consumeParameters", parameters}});
}

// In the order in which he is told of them.
bool Beginner::followsQuests() {
  does("CG_REQUEST_QUEST_LIST", {{"questType", 1}});
  const Json told = last("GC_QUEST_LIST")["quests"];
  const Story story(realm);
  // The first round claims the bonus of a quest that is done, the second works on those that
  // aren't. So a reward is never left waiting while he begins something new.
  for (const bool isClaiming : {true, false}) {
    for (const Json& quest : told) {
      const Json open = visitor.role()["story"]["open"], &id = quest["questID"];
      const auto own = std::ranges::find_if(open, [&](const Json& one) { return one["id"] == id; });
      // Quests that he is told of but that aren't open in his story are passed over.
      if (own == open.end() || story.isDone(visitor.role(), *own) != isClaiming) continue;
      if (isClaiming) return does("CG_RECEIVE_QUEST_BONUS", {{"questID", id}});
      if (follows(quest, story.quest(id))) return true;
    }
  }
  return false;
}

// True means that the turn went to this quest; false lets followsQuests() try the next one.
bool Beginner::follows(const Json& quest, const Json& form) {
  pass(READING);
  if (quest["isNewbie"] == 1) {
    // Names the last step at once, as steps count from 1: a form with four steps sends stepID 4.
    const std::size_t steps = form["steps"].size();
    return does("CG_FINISH_NEWBIE_STEP", {{"newbieID", quest["questID"]}, {"stepID", steps}});
  }
  const Json with = form.value("with", Json::object());
  const std::string deed = form["ends"].is_array() ? form["ends"][0] : form["ends"];
  if (const int stage = with.value("stage", 0); stage > BRANCHES) return explores(stage);
  if (deed.starts_with("stage ")) return campaigns();
  if (form.value("lasts", false)) return false;  // it comes with his other battles
  // Counts as followed whether or not a hero could be taught, and so does building below.
  if (deed == "CG_SELECT_TEACHER" || deed == "hero level") return teach(), true;
  if (deed == "building begun") {
    const Json& areas = with["areaType"];
    return build(areas.is_array() ? areas[0] : areas), true;
  }
  if (deed == "CG_CHALLENGE_TOWER_BARRIER") return dares(deed);
  if (deed == "star won") return dares("CG_HERO_STAR_CHALLENGE");
  const auto asked = ASKED.find(deed);
  // The prepared parameters serve only when the quest names none of its own.
  if (asked != ASKED.end() && with.empty()) return does(deed, asked->second);
  // Any other deed is just reported, without asking a rule and without paying a tap.
  visitor.report(deed, with);
  return true;
}

// Not again where he was beaten, unless his heroes have grown.
bool Beginner::dares(const std::string& request, const Json& asked) {
  // The parameters are part of the key, so each stage or opponent has its own memory of defeat.
  const std::string where = request + asked.dump();
  const auto beaten = beaten_.find(where);
  // Strength is the sum of the levels: beaten at 10, he stays away at 11 and comes back at 12.
  if (beaten != beaten_.end() && strength() < beaten->second + 2) return false;
  // The ranks are looked at first, so that no battle is opened with weak heroes.
  if (!isFit() || !does(request, asked)) return false;
  pass(READING);
  // A lost battle still returns true, since it has used up the turn.
  if (!fight(Choosing::Wisely)) beaten_[where] = strength();
  return true;
}

// The next stage, or one that he knows.
bool Beginner::campaigns() {
  const int next = stagesWon() + 1;
  // Should the next stage be refused or feared, he repeats the one before it, but only from stage
  // 5 on: with five won, next is 6.
  return dares("CG_REQUEST_RAID_INFO", {{"raidID", next}}) ||
         (next > 5 && dares("CG_REQUEST_RAID_INFO", {{"raidID", next - 1}}));
}

// Up to the last stage of a branch.
bool Beginner::explores(int last) {
  // Takes the last four in rising order, for 1204 those from 1201, and stops at the first that
  // leads to a battle.
  for (int stage = last - 3; stage <= last; ++stage)
    if (dares("CG_REQUEST_RAID_INFO", {{"raidID", stage}})) return true;
  return false;
}

bool Beginner::competes() {
  if (isOpen(TOWER) && dares("CG_CHALLENGE_TOWER_BARRIER")) return true;
  // The arena must be asked first, because the targets are read from its answer. He takes the last
  // one on the list.
  if (isOpen(ARENA) && does("CG_ARENA") &&
      dares("CG_SELECT_ARENA_TARGET",
            {{"charId", last("GC_ARENA_PANEL")["targets"].back()["charId"]}}))
    return true;
  const int stop = visitor.role()["expedition"]["passed"].get<int>() + 1;
  // Tries to open the chest at the next stop and fights there only if that is refused.
  return isOpen(EXPEDITION) && (does("CG_DRAW_CHESTS_BONUS", {{"barId", stop}}) ||
                                dares("CG_CHALLENGE", {{"barId", stop}}));
}

// Fills the ranks of who lacks men.
bool Beginner::isFit() {
  bool isFit = true;
  for (Json& hero : visitor.role()["heroes"]) {
    // Men are called at 80 percent or less: 81 of 100 is passed over, 80 of 100 is not.
    if (hero["isWaiting"] == 1 || hero["hp"].get<int>() * 10 > hero["hpMax"].get<int>() * 8)
      continue;
    const bool hasToken = visitor.number(ROLEBASE_SPECIALTOKEN) > 0;
    // The &= doesn't cut short, so every hero in need is served even after one has failed. Only
    // the quick way with a token leaves a hero fit at once; after the slow one the battle must
    // wait.
    isFit &= does(hasToken ? "CG_SPEED_RECRUIT" : "CG_START_RECRUIT",
                  {{"heroUUDID", hero["heroUUID"]}}) &&
             hasToken;
  }
  return isFit;
}

// Everybody wears the best there is, and what nobody needs is sold.
void Beginner::equip() {
  const auto worth = [](const Json* item) { return item ? (*item)["price"].get<int>() : 0; };
  Json& items = visitor.role()["items"];
  // Works by index and asks for the size each time, because moving and selling may change the list
  // on the way.
  for (int i = 0; i < static_cast<int>(items.size()); ++i) {
    // A copy, so that its values still hold while the requests change the items.
    const Json item = items[i];
    const int place = item["position"];
    if (item["bagId"] != BAG || item["itemType"] != 1 || place < 1 || place > PLACES) continue;
    Json* poorest = nullptr;
    // Starting from the item's own price, only a hero with something cheaper can get it. A piece
    // for 50 among heroes wearing 30, nothing and 50 goes to the one with nothing, which counts as
    // 0. If all wear 50 or more, poorest stays null and the piece is sold.
    int least = worth(&item);
    for (Json& hero : visitor.role()["heroes"]) {
      const Json* worn = itemAt(visitor, WORN, place - 1, hero["heroUUID"]);
      if (hero["isWaiting"] == 0 && worth(worn) < least) least = worth(worn), poorest = &hero;
    }
    poorest ? does("CG_MOVE_ITEM", {{"wearerId", (*poorest)["heroUUID"]},
                                    {"fromBagId", BAG},
                                    {"fromIndex", item["index"]},
                                    {"toBagId", WORN},
                                    {"toIndex", place - 1}})
            : does("CG_SELL_ITEM", {{"bagId", BAG}, {"index", item["index"]}});
  }
}

void Beginner::shop() {
  if (!isOpen(SHOP) || visitor.number(ROLEBASE_SILVER) < 20000 || !does("CG_SHOP_UPDATE")) return;
  // A copy, since buying may change the goods while they are walked through.
  const Json goods = visitor.role()["shop"]["goods"];
  for (const Json& piece : goods)
    if (piece["state"] == 0) does("CG_BUY_SHOP_ITEM", {{"shopId", piece["shopId"]}});
  does("CG_REFRESH_SHOP");
}

// The lowest of his heroes, once the first one can lead the others.
void Beginner::teach() {
  constexpr int LEADS = 3;
  const Json* lowest = nullptr;
  for (const Json& hero : visitor.role()["heroes"])
    if (hero["isWaiting"] == 0 && (!lowest || hero["level"] < (*lowest)["level"])) lowest = &hero;
  const Json& first = visitor.role()["heroes"][0];
  if (first["level"] < LEADS) lowest = &first;
  // No hero is taught up past the level of the lord himself.
  if ((*lowest)["level"] >= visitor.number(ROLEBASE_LEVEL)) return;
  const Json id = (*lowest)["heroID"];
  if (isOpen(DRILLS)) {
    does("CG_SELECT_TEACHER", {{"heroTemplateId", id}});
    pays(ConsumeType::YAN_WU, {0});
  }
  if (isOpen(TRAINING) && does("CG_MOVE_DRILL", {{"drillId", 1}, {"heroTempleId", id}}))
    while (does("CG_ADD_EXP", {{"drillId", 1}})) {
    }
}

// Weapons, research and enhancement.
void Beginner::arm() {
  // With the function closed, the loop doesn't even begin.
  for (int weapon = 1; isOpen(WEAPONS) && weapon <= 6; ++weapon) {
    does("CG_START_MAKE_WEAPON", {{"weaponID", weapon}});
    does("CG_START_MOLD", {{"weaponID", weapon}});
  }
  const Json& all = realm.script.table("technologies");
  const Json technology{{"techID", all[realm.draw(static_cast<int>(all.size()))]["id"]}};
  // Research is tried only when investing in the same technology is refused.
  if (isOpen(RESEARCH) && !does("CG_TECHNOLOGY_INVEST", technology))
    does("CG_TECHNOLOGY_RESEARCH", technology);
  for (const Json& hero : visitor.role()["heroes"]) {
    const Json one{{"heroUUDID", hero["heroUUID"]}, {"enhanceType", 3}};
    if (isOpen(ENHANCEMENT) && does("CG_START_HERO_ENHANCE", one))
      does("CG_HERO_ENHANCE_CONFIRM", one);
  }
}

// Free offerings bring what is scarce, and the day's quests wait to be claimed.
void Beginner::offer() {
  constexpr std::pair<int, int> STORES[] = {{ROLEBASE_SILVER, ROLEBASE_SILVER_MAX},
                                            {ROLEBASE_WOOD, ROLEBASE_WOOD_MAX},
                                            {ROLEBASE_FOOD, ROLEBASE_FOOD_MAX}};
  // Compares how full the stores are in percent, not the amounts. With silver at 50, wood at 20
  // and food at 70, wood is found at index 1, and modeID becomes 2. On a tie the earlier store
  // wins.
  const auto* scarce = std::ranges::min_element(STORES, {}, [&](const auto& store) {
    return 100 * visitor.number(store.first) / visitor.number(store.second);
  });
  if (isOpen(OFFERINGS)) does("CG_START_SACRIFICE", {{"modeID", scarce - STORES + 1}});
  const Json daily = visitor.role()["dailyQuests"];
  for (const Json& quest : daily)
    for (const char* deed : {"CG_RECEIVE_DAILY_QUEST", "CG_RECEIVE_DAILY_QUEST_BONUS"})
      does(deed, {{"questID", quest["questID"]}});
}

void Beginner::build(int area) {
  int lowest = 0;
  // Of plots with equal levels the first is kept, so an area grows evenly from its lowest index.
  for (int index = 0; index < PLOTS; ++index)
    if (levelOf(visitor, {area, index}) < levelOf(visitor, {area, lowest})) lowest = index;
  // Asks only while a builder is free, which saves the tap of a sure refusal.
  if (underWork(visitor).size() < builders(visitor))
    does("CG_UPGRADE_BUILDING", {{"areaType", area}, {"index", lowest}});
}
