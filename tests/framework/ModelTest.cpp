/*
 * Covers the path of data through models: a property is bound to a view, set, and pushed on; a
 * whole model is turned into JSON, filled from it or cloned; stored settings follow the life of
 * the application. The parsers that feed such data, Data for JSON and the two XML converters, are
 * checked for what they make of odd or broken input. Sword and Purse are the sample models, and
 * their fields() functions name the members that source, inject and clone work on.
 */
#include <gtest/gtest.h>

#include "framework/logger/Log.h"
#include "framework/managers/SystemManager.h"
#include "framework/model/Binder.h"
#include "framework/model/ModelSource.h"
#include "framework/util/SingletonFactory.h"
#include "framework/util/XmlObjects.h"
#include "game/net/protocol/Long.h"
#include "platform/core/Loop.h"
#include "platform/device/Device.h"
#include "platform/files/Store.h"
#include "platform/text/Label.h"
#include "support/TemporaryFolders.h"

using nlohmann::json;

namespace {

struct Sword : Model {
  int level = 1;
  // Pairs each stored name with a member pointer. The name is the JSON key, so renaming it changes
  // what is read and written.
  template <typename Visit>
  static void fields(Visit visit) {
    visit("level", &Sword::level);
  }
};

// Has one field of each kind that needs its own conversion: a small and a 64-bit integer, a Long,
// a text and a list of nested models.
struct Purse : Model {
  int silver = 5;
  std::int64_t earned = 0;
  Long hero;
  std::string owner = "Cao Cao";
  std::vector<Ptr<Sword>> swords;
  template <typename Visit>
  static void fields(Visit visit) {
    visit("silver", &Purse::silver);
    visit("earned", &Purse::earned);
    visit("hero", &Purse::hero);
    visit("owner", &Purse::owner);
    visit("swords", &Purse::swords);
  }
};

struct ModelTest : testing::Test {
  Purse purse;
  Ptr<Label> label = make<Label>();
};

TEST_F(ModelTest, ViewsAreToldAtOnceAndAtEachRealChange) {
  std::string heard;
  purse.bind(&Purse::silver, label.get(), &Label::setText);
  const auto other = make<Owner>();
  // Binding calls the handler at once with the current value as both new and old, hence "5>5".
  // Setting 5 again is silent, while Push::Always repeats an equal value as "90>90".
  purse.bind(&Purse::silver, other.get(), [&](int now, int old) {
    heard += std::to_string(old) + ">" + std::to_string(now) + " ";
  });
  EXPECT_EQ(label->text(), "5");
  purse.setProperty(&Purse::silver, 5);
  purse.setProperty(&Purse::silver, 90);
  purse.setProperty(&Purse::silver, 90, Push::Always);
  EXPECT_EQ(label->text(), "90");
  EXPECT_EQ(heard, "5>5 5>90 90>90 ");
  purse.unbind(label.get());
  // Plain assignment bypasses the binding, so nobody hears of 7 until updateProperty pushes it,
  // with no former value to tell: "7>7".
  purse.silver = 7;
  EXPECT_EQ(label->text(), "90");
  purse.updateProperty(&Purse::silver);
  EXPECT_EQ(heard, "5>5 5>90 90>90 7>7 ");
}

TEST_F(ModelTest, ASecondBindingKeepsTheFirstAndAClosedViewHearsNothing) {
  int first = 0, second = 0;
  purse.bind(&Purse::silver, label.get(), [&] { ++first; });
  purse.bind(&Purse::silver, label.get(), [&] { ++second; });
  // The second bind for the same view and property runs the first handler again instead of
  // installing the new one, and logs a complaint.
  EXPECT_EQ(first, 2);
  EXPECT_EQ(second, 0);
  EXPECT_NE(Log::getAllLogs().back().find("second binding"), std::string::npos);
  // The binding doesn't keep the label alive, and its handler must not run once the label is gone.
  label.reset();
  purse.setProperty(&Purse::silver, 6);
  EXPECT_EQ(first, 2);
}

TEST_F(ModelTest, AViewMayLetGoOfTheModelThatTellsIt) {
  auto sword = std::make_shared<Sword>();
  int changes = 0;
  sword->onChange([&] { ++changes; });
  sword->setProperty(&Sword::level, 2);
  EXPECT_EQ(changes, 0);  // nobody is bound
  sword->bind(&Sword::level, label.get(), [&](int level) {
    // Drops the last reference to the model in the middle of its own setProperty. The call must
    // survive that, and the onChange handler is no longer run, so changes stays at 1.
    if (level == 4) sword.reset();
  });
  sword->setProperty(&Sword::level, 3);
  EXPECT_EQ(changes, 1);
  sword->setProperty(&Sword::level, 4);
  EXPECT_FALSE(sword);
  EXPECT_EQ(changes, 1);
}

TEST_F(ModelTest, WhatIsNoModelCanBeBoundToThroughABinder) {
  struct Chest {
    int gold = 5;
  };
  const auto chest = std::make_shared<Chest>(), another = std::make_shared<Chest>();
  const auto second = make<Label>();
  const auto binder = Binder<Chest>::create(chest, &Chest::gold, label.get(), &Label::setText);
  // The same object yields the same binder, whichever view is added; a different object gets its
  // own.
  EXPECT_EQ(Binder<Chest>::create(chest, &Chest::gold, second.get(), &Label::setText), binder);
  EXPECT_NE(Binder<Chest>::create(another, &Chest::gold, label.get(), [] {}), binder);
  binder->setProperty(&Chest::gold, 6);
  EXPECT_EQ(label->text() + second->text(), "66");
  // Takes only this label off, so it keeps "6" while the second one moves on to "7".
  Binder<Chest>::remove(label.get());
  binder->setProperty(&Chest::gold, 7);
  EXPECT_EQ(label->text() + second->text(), "67");
  EXPECT_EQ(binder->getProperty(&Chest::gold), 7);
}

TEST_F(ModelTest, AListThatIsWrittenIsNewsWhateverItHolds) {
  int told = 0;
  purse.bind(&Purse::swords, label.get(), [&] { ++told; });
  // Lists aren't compared: writing an empty list over an empty one still counts, giving one call
  // from bind and one from here.
  purse.setProperty(&Purse::swords, {});
  EXPECT_EQ(told, 2);
}

TEST_F(ModelTest, AModelIsReadWrittenAndCopiedByItsFields) {
  purse.swords.push_back(std::make_shared<Sword>());
  purse.swords[0]->level = 3;
  // One beyond 2^53 in size, which a double can't hold, so a detour through floating point would
  // show up as a changed last digit.
  purse.earned = -9007199254740993;
  // The high word comes first: 0x89abcdef00000001 is 9920249030594527233. That exceeds a signed
  // 64-bit integer, and it is written as text.
  purse.hero = {0x89abcdef, 1};
  const json values = source(purse);
  EXPECT_EQ(values, json({{"silver", 5},
                          {"earned", -9007199254740993},
                          {"hero", "9920249030594527233"},
                          {"owner", "Cao Cao"},
                          {"swords", {{{"level", 3}}}}}));
  Purse other;
  inject(other, Data(values));
  EXPECT_EQ(source(other), values);
  // Nested models are built anew, so the two purses don't share a sword.
  EXPECT_NE(other.swords[0], purse.swords[0]);
  purse.bind(&Purse::silver, label.get(), &Label::setText);
  // Text is converted to the field's type, an unknown key is skipped and null leaves the old
  // value. Bound views are told as with setProperty.
  inject(purse, Data({{"silver", "12"}, {"unknown", 3}, {"owner", nullptr}}));
  EXPECT_EQ(label->text(), "12");
  EXPECT_EQ(purse.owner, "Cao Cao");
  // A clone is deep and starts without bindings: changing its sword or its silver reaches neither
  // the original nor the label.
  const auto copy = clone(purse);
  copy->swords[0]->level = 9;
  copy->setProperty(&Purse::silver, 1);
  EXPECT_EQ(purse.swords[0]->level, 3);
  EXPECT_EQ(label->text(), "12");
}

TEST(DataTest, WhatComesFromOutsideIsTakenAsFarAsItMakesSense) {
  const Data data = Data::parse(R"({"cost": "12", "id": 9007199254740993, "none": null,
                                    "one": {"x": true}, "many": [1, null, "c"], "half": 0.5})");
  EXPECT_EQ(data.integer("cost"), 12);
  EXPECT_EQ(data["id"].whole(), 9007199254740993u);
  EXPECT_EQ(data.text("none", "else"), "else");
  EXPECT_TRUE(data["one"].flag("x"));
  // A single value asked for as a list becomes a list of one. A null entry keeps its place, so "c"
  // stays at index 2, and a lookup in it gives the fallback.
  EXPECT_EQ(data.list("one").size(), 1u);
  EXPECT_EQ(data.list("many").at(2).text(), "c");
  EXPECT_EQ(data.list("many").at(1).integer("x", 4), 4);
  EXPECT_EQ(data.text("half"), "0.5");
  EXPECT_EQ(data["missing"]["also"].text(), "");
  EXPECT_TRUE(Data::parse("{broken").isNothing());
}

TEST(DataTest, NobodyOverflowsTheStackWithNestedText) {
  const auto nested = [](std::size_t levels) {
    return Data::parse(std::string(levels, '[') + std::string(levels, ']'));
  };
  // 64 levels are the deepest that is accepted; beyond that the whole text is refused, not cut
  // short.
  EXPECT_TRUE(nested(64).isList());
  EXPECT_TRUE(nested(65).isNothing());
  EXPECT_TRUE(nested(100'000).isNothing());
}

struct Settings : ModelStoreable {
  Settings() : ModelStoreable("settings") {}
  // The fallback differs from the member's initial false, so a true value proves that load has
  // run.
  void load(const json& data) override { sound = data.value("sound", true); }
  void save(json& data) const override { data["sound"] = sound; }
  bool sound = false;
};

TEST_F(ModelTest, SettingsComeAndGoWithTheGame) {
  const TemporaryFolders folders;
  Store::write("settings", {{"older", 1}});
  std::string calls;
  SystemManager::registDiviceState(
      {[&] { calls += "out "; }, [&] { calls += "back "; }, [&] { calls += "in "; }});
  SystemManager::initialize([&] { calls += "ready "; });
  // The ready callback waits for the loop and is not run inside initialize.
  EXPECT_EQ(calls, "");
  Loop::turn(100ms);
  Settings& settings = singleton<Settings>();
  EXPECT_TRUE(settings.sound);
  settings.sound = false;
  Device::setActive(false);
  // Going inactive saves at once and merges into the stored object: the key "older", which
  // Settings doesn't know, is kept.
  EXPECT_EQ(Store::read("settings"), json({{"older", 1}, {"sound", false}}));
  EXPECT_EQ(Device::frameRate(), 0.01);
  // Changes the store while the application is inactive; becoming active must load it again and
  // overwrite the false in memory.
  Store::write("settings", {{"sound", true}});
  Device::setActive(true);
  EXPECT_TRUE(settings.sound);
  EXPECT_EQ(Device::frameRate(), 40);
  settings.sound = false;
  Device::quit();
  EXPECT_EQ(Store::read("settings"), json({{"sound", false}}));
  Store::write("settings", {{"sound", true}});
  // The settings haven't changed since the last save, so nothing is written and the value stored
  // meanwhile survives.
  Device::quit();
  EXPECT_EQ(Store::read("settings"), json({{"sound", true}})) << "another window has changed it";
  Store::write("settings", {{"sound", false}});
  EXPECT_TRUE(Device::press(DeviceKey::Back));
  EXPECT_EQ(calls, "ready out in back ");
  // Once disposed, the settings are no longer saved, so the true set next never reaches the store.
  settings.dispose();
  settings.sound = true;
  Device::quit();
  EXPECT_EQ(Store::read("settings"), json({{"sound", false}}));
  // The registered callbacks capture the local string calls and would dangle after the test.
  SystemManager::registDiviceState({});
}

TEST(Xml2Object, EveryTextIsFoundByItsName) {
  // An attribute becomes a key, text goes under "value", and repeated siblings turn into a list.
  // An element with neither attributes nor content is just "", and malformed text gives null.
  const std::pair<const char*, json> cases[] = {
      {"<setting><fName>and360</fName></setting>",
       {{"setting", {{"fName", {{"value", "and360"}}}}}}},
      {"<blocks><block id='1'/></blocks>", {{"blocks", {{"block", {{"id", "1"}, {"value", ""}}}}}}},
      {"<a><b id='1'/><b id='2'/><!-- c --></a>",
       {{"a", {{"b", {{{"id", "1"}, {"value", ""}}, {{"id", "2"}, {"value", ""}}}}}}}},
      {"<config/>", {{"config", ""}}},
      {"<config", json()}};
  for (const auto& [xml, object] : cases) EXPECT_EQ(XML2Object::to(xml), object) << xml;
  std::string deep;
  for (int i = 0; i < 1000; ++i) deep += "<a>";
  for (int i = 0; i < 1000; ++i) deep += "</a>";
  EXPECT_TRUE(XML2Object::to(deep).is_null());
}

TEST(Xml2Object, TextsReadAsNumbersOnlyInTheirShortestForm) {
  const auto value = [](const char* text) {
    return XmlToObject(std::string("<r><a>") + text + "</a></r>")["a"];
  };
  // Text that is a number but not in its shortest form, like "012" or "1.50", becomes an empty
  // string, whereas a plain word is kept.
  const std::pair<const char*, json> cases[] = {{"12", 12},     {"1.5", 1.5},     {"012", ""},
                                                {"1.50", ""},   {"0x10", ""},     {"abc", "abc"},
                                                {"true", true}, {"null", nullptr}};
  for (const auto& [text, result] : cases) EXPECT_EQ(value(text), result) << text;
  // Names given in the second argument are always lists, even with one element, so callers needn't
  // handle a lone Frame differently.
  EXPECT_EQ(XmlToObject("<Animation><Frame n='1'/></Animation>", {"Frame"}),
            json({{"Frame", {{{"n", 1}}}}, {"name", "Animation"}}));
  EXPECT_EQ(XmlToObject("<a x='1'>5</a>"), json({{"value", "5"}, {"x", 1}, {"name", "a"}}));
}

TEST(Xml2Object, NamesTellTheirNamespaceUnlessItIsIgnored) {
  const std::string xml = "<a xmlns='http://x' xmlns:n='http://n' n:i='1' j='2'><n:b/></a>";
  EXPECT_EQ(XML2Object::to(xml),
            json({{"http://x::a", {{"http://n::i", "1"}, {"j", "2"}, {"http://n::b", ""}}}}));
  // Ignoring namespaces strips them from elements only; the attribute n:i keeps its prefix.
  // XmlToObject drops both kinds.
  EXPECT_EQ(XML2Object::to(xml, XML2Object::Namespaces::Ignored),
            json({{"a", {{"http://n::i", "1"}, {"j", "2"}, {"b", ""}}}}));
  EXPECT_EQ(XmlToObject(xml), json({{"i", 1}, {"j", 2}, {"b", nullptr}, {"name", "a"}}));
}

}  // namespace
