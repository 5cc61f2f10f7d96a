#include <gtest/gtest.h>

#include "game/common/managers/ActivityManager.h"
#include "game/common/managers/QuestManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/UINameType.h"
#include "support/City.h"

namespace {

using Json = Talk::Json;

struct HudTipTest : testing::Test {
  void SetUp() override {
    if (!enterCity()) GTEST_SKIP() << "tools/edition has not run";
  }
  void TearDown() override {
    Talk::say("GC_ACTIVITY_LIST");
    QuestManager::instance().reset();
    NResponder::dispatch(ApplicationCMD::ON_GAME_ENTER);
    leaveCity();
  }
  static Ptr<Container> element(int id) {
    return std::static_pointer_cast<Container>(UIFaceManager::getUIElement(id));
  }
  static std::string preview() {
    std::string text;
    for (const auto& child : element(UIFaceType::CHATTIP)->children()) {
      if (const auto label = std::dynamic_pointer_cast<Label>(child)) text = label->text();
    }
    return text;
  }
  static void wait(Time time) {
    for (Time passed{}; passed < time; passed += 100ms) Loop::step(100ms);
  }
};

}  // namespace

TEST_F(HudTipTest, TheLatestChatLineIsCutToItsPlaceAndHarmless) {
  const auto repeat = [](const std::string& sign, int times) {
    std::string all;
    while (times-- > 0) all += sign;
    return all;
  };
  const std::pair<std::string, std::string> cases[] = {{repeat("战", 30), repeat("战", 11) + "..."},
                                                       {repeat("a", 23), repeat("a", 23)},
                                                       {repeat("a", 24), repeat("a", 23) + "..."},
                                                       {"<b>hi</b>", "hi"},
                                                       {"1 < 2 & <b", "1 &lt; 2 &amp; &lt;b"}};
  for (const auto& [said, shown] : cases) {
    Talk::say("GC_CHAT_MSG", {{"content", said}, {"fromRoleName", "刘备"}, {"scope", 4}});
    const std::string text = preview();
    EXPECT_NE(text.find(shown), std::string::npos) << text;
    EXPECT_EQ(text.find(shown + "a"), std::string::npos) << text;
  }

  // What a player wrote is text already.
  Talk::say("GC_CHAT_MSG", {{"content", "<b>W</b> &\nme"}, {"fromRoleUUID", "7"}, {"scope", 4}});
  EXPECT_NE(preview().find("&lt;b&gt;W&lt;/b&gt; &amp; me"), std::string::npos) << preview();

  // It gives way to the chat.
  const auto tip = element(UIFaceType::CHATTIP);
  Scope chat;
  int opened = 0;
  NResponder::add(ApplicationCMD::CHAT_SWITCH, chat, [&](bool opens) { opened += opens; });
  tapOn(*tip);
  EXPECT_FALSE(tip->visible());
  EXPECT_EQ(opened, 1);
  NResponder::dispatch(ApplicationCMD::CHAT_SWITCH, false, true);
  Loop::step(1s);
  UIFaceManager::setVisible(UIFaceType::CHATTIP, true);
}

TEST_F(HudTipTest, AnnouncementsFollowEachOther) {
  for (const char* text : {"一", "", "二", "三"}) {
    Talk::say("GC_SYSTEM_MESSAGE", {{"content", text}, {"showType", 4}});
  }
  std::string seen;
  const auto look = [&] {
    std::string now;
    for (const char* text : {"一", "二", "三"}) now += read(text) ? text : "";
    seen += now + " ";
  };
  for (int i = 0; i < 4; ++i) {
    wait(1750ms);
    look();
    wait(1750ms);
  }
  EXPECT_EQ(seen, "一 二 三  ");
}

TEST_F(HudTipTest, AnActivityStandsBelowTheQuest) {
  GameFuncModelLocator::instance().activity = true;
  const auto quest = element(UIFaceType::QUESTTIP), activity = element(UIFaceType::ACTIVITY_TIP);
  Talk::say("GC_QUEST_LIST", {{"questType", 1},
                              {"quests",
                               {{{"questID", 1}, {"title", "十二"}, {"newbieID", 12}},
                                {{"questID", 2}, {"title", "九"}, {"newbieID", 9}}}}});
  EXPECT_TRUE(quest->visible());
  EXPECT_TRUE(read("九", *quest));

  const struct {
    int status, hasBonus, bonusReceived;
    bool shows;
    const char* says;
  } cases[] = {
      {1, 0, 0, true, "平乱"}, {2, 1, 0, true, ""}, {2, 1, 1, false, ""}, {3, 1, 0, false, ""}};
  for (const auto& c : cases) {
    Talk::say("GC_ACTIVITY_LIST", {{"activities",
                                    {{{"activityID", 5}, {"activityName", "完"}, {"status", 3}},
                                     {{"activityID", 4},
                                      {"activityName", "平乱"},
                                      {"leftTime", 3725},
                                      {"hasBonus", c.hasBonus},
                                      {"bonusReceived", c.bonusReceived},
                                      {"status", c.status}}}}});
    EXPECT_EQ(activity->visible(), c.shows) << c.status;
    EXPECT_TRUE(quest->visible()) << "it leads on meanwhile";
    EXPECT_GE(activity->y(), quest->y() + quest->height());
    EXPECT_EQ(read("平乱", *activity) != nullptr, *c.says != 0);
    EXPECT_EQ(read("01:02:05", *activity) != nullptr, *c.says != 0);
  }
}

TEST_F(HudTipTest, WhatAQuestAsksForIsReadUntilThePlayerGoesElsewhere) {
  Talk::say("GC_QUEST_LIST", {{"questType", 1},
                              {"quests",
                               {{{"questID", 1},
                                 {"title", "三"},
                                 {"description", "攻打宛城"},
                                 {"guideParameters", {"3", "5"}}}}}});
  tapOn(*element(UIFaceType::QUESTTIP));
  wait(200ms);
  EXPECT_TRUE(read("攻打宛城"));
  ScreenManager::setCurrentScreen(ScreenType::MISSION_SCREEN);
  EXPECT_FALSE(read("攻打宛城"));
}

TEST_F(HudTipTest, QuestAndActivityAreReadBesideTheOpenHeroList) {
  constexpr float PANEL = 104;  // and its rim
  GameFuncModelLocator::instance().activity = true;
  Talk::say("GC_ACTIVITY_LIST",
            {{"activities",
              {{{"activityID", 4}, {"activityName", "平乱"}, {"leftTime", 60}, {"status", 1}}}}});
  const auto activity = element(UIFaceType::ACTIVITY_TIP);
  EXPECT_GT(activity->width(), PANEL);
  Talk::say("GC_QUEST_LIST",
            {{"questType", 1}, {"quests", {{{"questID", 1}, {"title", "众将来归"}}}}});
  const auto quest = element(UIFaceType::QUESTTIP);
  const auto toggle = UIModelLocator::getUI(UINameType::TIP_GENERAL);
  const float usual = quest->width();
  EXPECT_GT(usual, PANEL);
  toggle->raise(TRIGGERED);
  EXPECT_LE(quest->width(), PANEL);
  EXPECT_LE(read("众将来归", *quest)->width(), PANEL);
  EXPECT_LE(activity->width(), PANEL);
  toggle->raise(TRIGGERED);
  EXPECT_EQ(quest->width(), usual);
}
