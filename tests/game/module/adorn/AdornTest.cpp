#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "game/module/adorn/UtilsAdorn.h"
#include "support/BagTest.h"

namespace {

using Json = Talk::Json;

constexpr const char* CARVED = R"({"AdornMaxPropNum": 4, "AdornHasSkill": true,
  "AdornProperty": [[201, "+3", 1, 0], [202, "+6", 2, 0], [301, "+9", 3, 0]],
  "AdornSkillName": "Renewal", "AdornShowDesc": "Troops return"})";

Json adornment(const std::string& uuid, int bag, int index, int type, const char* extra = "") {
  return {{"uuid", uuid},  {"bagId", bag},       {"index", index},
          {"name", uuid},  {"icon", "1601"},     {"templateId", type * 100},
          {"count", 1},    {"rarity", 1},        {"itemType", type},
          {"position", 7}, {"extraInfo", extra}, {"wearerId", bag == 2 ? "9" : "0"}};
}

struct AdornTest : BagTest {
  void SetUp() override {
    BagTest::SetUp();
    if (IsSkipped()) return;
    WindowManager::setWindowOpenList({1411});
    Talk::say("GC_HERO_LIST", {{"heros", {{{"heroUUID", "9"}, {"heroID", 12}}}}});
    bag({adornment("base", 1, 0, 16), adornment("carved", 1, 1, 59, CARVED)});
    player.setProperty(&PlayerModelLocator::adornFunc, "1,2,99");
    player.adorn = 100;
  }
  void enter(int level) {
    ASSERT_TRUE(open(WindowType::WINDOW_ADORN));
    Talk::say(
        "GC_REQUEST_ADORN_FACTORY",
        {{"curLevel", level}, {"maxFactoryLvl", 5}, {"canDisassemble", 1}, {"hasUpdateItem", 1}});
    settle();
  }
  void carve(const Json& item, int freeCaveTimes) {
    CommonItem shown;
    Talk::say("GC_ITEM_UPDATE", {{"item", item}});
    const int bag = item["bagId"], index = item["index"];
    const std::string wearer = item["wearerId"];
    WindowManager::showWindow(
        WindowType::WINDOW_ADORN_CARVE,
        AdornOpening{*ItemModelLocator::instance().getItem(bag, index, wearer), freeCaveTimes});
    ASSERT_TRUE(until([] { return WindowManager::isOpen(WindowType::WINDOW_ADORN_CARVE); }, 5ms));
    settle();
  }
  static void pressIn(Point place) {
    pressAt(place + WindowManager::getWindow(WindowType::WINDOW_ADORN_CARVE)->position());
  }
};

// Places in the carving dialog.
constexpr Point ACTIVATE{584, 324}, CHANGE{602, 106}, FIRST_LOCK{540, 184}, SECOND_LOCK{540, 230};

}  // namespace

TEST_F(AdornTest, OnlyGradesThatTheWorkshopKnowsAreMadeBetter) {
  List<CommonItem> items;
  for (const int rarity : {1, 2, 3, 11}) {
    items.push_back(std::make_shared<CommonItem>());
    items.back()->rarity = rarity;
  }
  for (const auto& [known, count] : std::initializer_list<std::pair<const char*, std::size_t>>{
           {"", 0}, {"1,2,99", 2}, {"1, 2", 1}, {"11", 1}})
    EXPECT_EQ(UtilsAdorn::filterAdornsByRarity(items, known).size(), count) << known;
}

TEST_F(AdornTest, NothingIsSpentOnWhatHasComeToLieInTheCellSinceTheTap) {
  const auto inDialog = [this] { carve(adornment("carved", 1, 1, 59, CARVED), 0); };
  const std::tuple<const char*, int, std::function<void()>> ways[] = {
      {"compose", 0, [&] { enter(2), press("Adorn.adornCompose"); }},
      {"dismantle", 0,
       [&] {
         enter(2), pressAt({90, 405}), press("Adorn.adornDeCompose");
       }},
      {"activate", 1, [&] { inDialog(), pressIn(ACTIVATE); }},
      {"carve", 1, [&] { inDialog(), press("Adorn.btnCarveUse"); }},
      {"change the skill", 1, [&] { inDialog(), pressIn(CHANGE); }}};
  for (const auto& [name, cell, press] : ways) {
    SCOPED_TRACE(name);
    talk->asked();
    press();
    agreeTooLate(adornment("other", 1, cell, 59, CARVED));
    EXPECT_FALSE(WindowManager::isOpen(WindowType::WINDOW_ADORN_CARVE));
    WindowManager::hideAllWindow();
    bag({adornment("base", 1, 0, 16), adornment("carved", 1, 1, 59, CARVED)});
  }
}

TEST_F(AdornTest, NewsOfTheWorkshopLeadsBackToItsFirstTab) {
  for (const int canDisassemble : {0, 1}) {
    enter(2);
    pressAt({90, 405});
    EXPECT_TRUE(read(text("Adorn.adornDeCompose")));
    Talk::say("GC_REQUEST_ADORN_FACTORY",
              {{"curLevel", 3}, {"maxFactoryLvl", 5}, {"canDisassemble", canDisassemble}});
    settle();
    EXPECT_TRUE(read(text("Adorn.adornCompose")));
  }
}

TEST_F(AdornTest, FreeCarvingsThatComeDuringALookAtTheFormerOnesCount) {
  WindowManager::showWindow(WindowType::WINDOW_ADORN_HUIFU,
                            AdornOpening{*ItemModelLocator::instance().getItem(1, 1, "0"), 0});
  ASSERT_TRUE(until([] { return WindowManager::isOpen(WindowType::WINDOW_ADORN_HUIFU); }, 5ms));
  Talk::say("GC_CAVE_FREE_TIMES", {{"freeTimes", 2}});
  press("common.cancel");
  ASSERT_TRUE(until([] { return WindowManager::isOpen(WindowType::WINDOW_ADORN_CARVE); }, 5ms));
  EXPECT_TRUE(read(text("Adorn.freeCarve")));
}

TEST_F(AdornTest, WhatAHeroWearsIsNamedWithHimAndLocksRaiseThePrice) {
  carve(adornment("worn", 2, 6, 59, CARVED), 0);
  talk->asked();
  EXPECT_EQ(talk->fields("CG_GET_CAVE_COSTS_ON_HERO"),
            (Json{{"bagType", 2}, {"bagIndex", 6}, {"heroTmplId", 12}}));
  Talk::say("GC_CAVE_COSTS", {{"baseGoldCost", 20}, {"baseJadeCost", 7}});
  EXPECT_TRUE(read("7"));
  pressIn(FIRST_LOCK);
  pressIn(SECOND_LOCK);
  EXPECT_TRUE(read("21"));
  const auto parameters = [this] {
    return talk->fields("CG_REQUEST_CONSUME")["consumeParameters"];
  };
  press("Adorn.btnCarveUse");
  talk->asked();
  EXPECT_EQ(parameters(), Json({6, 1, 1, 0, 0, 2, 2, 12})) << "paid in jade";
  Talk::say("GC_FAILED_MSG", {{"msg", "no"}});
  pressIn(ACTIVATE);
  talk->asked();
  EXPECT_EQ(parameters(), Json({6, 3, 2, 12}));
  Talk::say("GC_FAILED_MSG", {{"msg", "no"}});
  Talk::say("GC_CAVE_FREE_TIMES", {{"freeTimes", 1}});
  press("Adorn.freeCarve");
  talk->asked();
  EXPECT_EQ(parameters(), Json({6, 1, 1, 0, 0, 0, 2, 12})) << "free, whatever was chosen before";
}

TEST_F(AdornTest, LocksAreForgottenWithTheirAdornmentAndTheirRow) {
  carve(adornment("carved", 1, 1, 59, CARVED), 0);
  Talk::say("GC_CAVE_COSTS", {{"baseGoldCost", 20}, {"baseJadeCost", 7}});
  pressIn(SECOND_LOCK);
  EXPECT_TRUE(read("14"));
  Talk::say(
      "GC_ITEM_UPDATE",
      {{"item", adornment("carved", 1, 1, 59,
                          R"({"AdornMaxPropNum": 1, "AdornProperty": [[201, "+3", 1, 0]]})")}});
  EXPECT_TRUE(read("7")) << "the locked row is gone";
  carve(adornment("carved", 1, 1, 59, CARVED), 0);
  pressIn(FIRST_LOCK);
  EXPECT_TRUE(read("14"));
  carve(adornment("another", 1, 2, 59, CARVED), 0);
  EXPECT_TRUE(read("7"));
}

TEST_F(AdornTest, TheNextRoleSeesNothingOfTheFormerWorkshop) {
  enter(2);
  EXPECT_TRUE(read(text("Adorn.adornCompose")));
  EXPECT_TRUE(read(text("Adorn.adornUpdateBtn")));
  NResponder::dispatch(ApplicationCMD::ROLE_END);
  EXPECT_FALSE(read(text("Adorn.adornCompose")));
  EXPECT_FALSE(read(text("Adorn.adornUpdateBtn")));
}
