/*
 * Checks the behaviour of labels, buttons, bars, lists, icons and shaped images by driving them as
 * the game would: controls are put on a scene, touched, stepped through frames and then asked for
 * their state. The suite registers small named pictures once, so that styles find their skins
 * without the game's resources. Frames pass when a test steps the loop or the window, so what
 * needs time, such as swelling, creating rows or loading, is checked after explicit steps. Sounds
 * and changes of records are counted through listeners.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "framework/bus/NResponder.h"
#include "framework/resource/BytePacket.h"
#include "framework/util/NumberFormatter.h"
#include "game/common/ColorUtil.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/common/resource/ResourceManager.h"
#include "game/component/GIcon.h"
#include "game/component/GPickerList.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/AwaitedPrize.h"
#include "game/component/core/StyleWather.h"
#include "game/net/protocol/Player.h"
#include "game/net/protocol/Shared.h"
#include "platform/device/DeviceWindow.h"
#include "platform/display/Stage.h"
#include "support/PlainScene.h"
#include "support/Until.h"

namespace {

struct WidgetTest : PlainScene {
  static void SetUpTestSuite() {
    // Names and sizes with which the tests reckon. "button_green" is given a size of 10 by 10, so
    // that a button that took it instead of "button_green_up" would be noticed by its bounds.
    const std::tuple<const char*, int, int> textures[] = {
        {"button_green_up", 152, 49}, {"button_green", 10, 10},   {"shop", 80, 40},
        {"shop_down", 80, 40},        {"pickerItem_up", 234, 53}, {"progress2_back", 188, 30},
        {"progress2_fill", 188, 30},  {"separate_line", 2, 28}};
    for (const auto& [name, width, height] : textures) addPicture(name, width, height);
  }
  // Press and release come without a frame between them; a test that needs the button to be seen
  // pressed has to press, step and release by itself.
  static void tap(Point at) {
    Stage::touches().press(at);
    Stage::touches().release(at);
  }
};

TEST_F(WidgetTest, ALabelStandsInItsBox) {
  const auto text = label("black-20", "出征");
  text->setPosition({10, 20});
  const float width = text->width(), height = text->height();
  EXPECT_EQ(text->position(), (Point{10, 20}));
  text->setMaxWidth(200);
  text->setMaxHeight(100);
  // Inside a box the text keeps 2 away from the edge it leans on, and fractions are cut off. For a
  // text 41 wide in the box of 200 at x 10: left gives 12, centre 10 + 79 = 89, right 10 + 157 =
  // 167.
  struct {
    Align align;
    VAlign vAlign;
    Point place;
  } const cases[] = {{Align::Left, VAlign::Top, {12, 22}},
                     {Align::Center,
                      VAlign::Center,
                      {10 + std::trunc((200 - width) / 2), 20 + std::trunc((100 - height) / 2)}},
                     {Align::Right,
                      VAlign::Bottom,
                      {10 + std::trunc(200 - width - 2), 20 + std::trunc(100 - height - 2)}}};
  for (const auto& c : cases) {
    text->setHAlign(c.align);
    text->setVAlign(c.vAlign);
    EXPECT_EQ(text->position(), c.place);
    // The setters take the corner of the box while position() tells where the text stands: 10 goes
    // in and 12 comes out for a text on the left. Reading a position and setting it again would
    // therefore shift the text.
    text->setX(10), text->setY(20);  // one way alone moves nothing the other way
    EXPECT_EQ(text->position(), c.place);
  }
  text->setText("很长的一段话，一行写不下，所以分成几行，然后继续写下去");
  EXPECT_LE(text->width(), 200);
  EXPECT_GT(text->height(), height * 1.5f);
  text->setText("短");
  EXPECT_EQ(text->height(), height);
}

TEST_F(WidgetTest, ALabelThatShrinksNeverOutgrowsItsBox) {
  const auto text = label("black-20", "", {.align = Align::Center, .maxWidth = 116});
  text->setShrinks(true);
  // The limit of 38 is expected even with a maximum height of 0. The long English words force the
  // text to shrink, and the single sign after them must not stay small.
  for (const float room : {0.f, 38.f}) {
    text->setMaxHeight(room);
    for (const char* words : {"平定黄巾之乱", "Cross five passes and slay six generals", "短"}) {
      text->setText(words);
      EXPECT_LE(text->width(), 116) << words;
      EXPECT_LE(text->height(), 38) << words;
    }
    EXPECT_EQ(text->height(), label("black-20", "短")->height()) << "as large as before";
  }
}

TEST_F(WidgetTest, ABalancedLabelLeavesNoWordAloneOnItsLastLine) {
  const auto plain = label("black-22", "花费十金币可以购买一次竞技场挑战吗？", {.maxWidth = 324});
  const auto balanced = label("black-22", "", {.align = Align::Center, .maxWidth = 324});
  balanced->setBalanced(true);
  balanced->setText(plain->text());
  ASSERT_EQ(plain->lines().size(), 2u);
  EXPECT_EQ(balanced->lines().size(), 2u);
  // Unbalanced, the first line takes nearly the full width and the second gets the rest. Balanced,
  // both are of similar length, so the widest is clearly shorter, though there are still two
  // lines.
  EXPECT_LT(balanced->width(), 0.75f * plain->width());
  // 162 is the middle of the box of 324; the text remains centred in it although it has become
  // narrower.
  EXPECT_NEAR(balanced->x() + balanced->width() / 2, 162, 2);

  const std::string clause = "花费十金币，";
  balanced->setText(clause + "购买一次竞技场挑战吗？");
  ASSERT_EQ(balanced->lines().size(), 2u);
  // A break after the comma is preferred to equal halves. The end of a line is counted in bytes,
  // not signs: six signs of three bytes in UTF-8 make 18.
  EXPECT_EQ(balanced->lines()[0].end, clause.size());
}

TEST_F(WidgetTest, SizesAndNumbersFollowTheLanguage) {
  // Digits are cut off and not rounded: 123456 is "123.45k", not "123.46k", and "12万" counts in
  // ten thousands. 99999 stays whole in th_TH, and what is no number counts as 0.
  struct {
    const char *language, *number, *shown;
    float size;
  } const cases[] = {{"zh_CN", "123456", "12万", 22},
                     {"en_US", "123456", "123.45k", 20},
                     {"th_TH", "99999", "99999", 20},
                     {"zh_CN", "oops", "0", 22}};
  for (const auto& c : cases) {
    // The language has to be set before the styles are initialized, since the sizes depend on it.
    // The last case leaves zh_CN in force for the checks below.
    GameConfig::language = NumberFormatter::locale = c.language;
    StyleManager::initialize();
    EXPECT_EQ(StyleManager::getTextStyle("black-22").size, c.size);
    const auto number = StyleManager::createNumberText();
    number->setText(c.number);
    EXPECT_EQ(number->text(), c.shown);
  }
  EXPECT_EQ(label("black-22", "", {.color = rgb(0)})->color(), rgb(0));
  EXPECT_THROW(label("black-23"), std::invalid_argument);
  EXPECT_EQ(ColorUtil::addHtmlColor(ColorUtil::getColorByQuality(11), "x"),
            "<font color='#d48dff'>x</font>");
}

TEST_F(WidgetTest, APrizeIsCelebratedOnceAndOnlyForWhoeverHasClaimedIt) {
  int sounds = 0;
  SoundManager::getInstance().played().add(scene->scope(), [&](const std::string&) { ++sounds; });
  const auto chest = scene->add(make<ColorBox>(40.f, 40.f, rgb(0)));
  AwaitedPrize prize;
  // The number heard is a running total: an arrival without a request is silent, the one after
  // ask() sounds, and the next is silent again because the request is used up.
  for (const auto& [isAsked, heard] : {std::pair(false, 0), {true, 1}, {false, 1}}) {
    if (isAsked) prize.ask();
    prize.arrive(*chest, {"shop"});
    EXPECT_EQ(sounds, heard);
  }
  prize.ask();
  // A refusal from the server withdraws the request, so a prize that arrives later for another
  // reason isn't celebrated.
  NResponder::dispatch(ApplicationCMD::GC_FAILED_MSG, std::string());
  prize.arrive(*chest, {"shop"});
  EXPECT_EQ(sounds, 1) << "it was refused";
}

TEST_F(WidgetTest, AButtonKeepsItsCornerSwellsAndTurnsGrey) {
  std::string sounds;
  SoundManager::getInstance().played().add(scene->scope(),
                                           [&](const std::string& name) { sounds += name; });
  const auto go = scene->add(make<GButton>(), {100, 100});
  go->setSkin(Button::State::Up, make<ColorBox>(80.f, 40.f, rgb(0x335577)));
  // Once it has a size, the button stands at its centre, 100 + 80 / 2 and 100 + 40 / 2, so that it
  // swells evenly to all sides. The bounds still begin at the corner it was given.
  EXPECT_EQ(go->position(), (Point{140, 120}));
  EXPECT_EQ(go->bounds(nullptr), (Rect{100, 100, 80, 40}));
  Stage::touches().press({110, 110});
  // Four frames are enough to reach full size, and four more to return.
  for (int i = 0; i < 4; ++i) Loop::step();
  EXPECT_FLOAT_EQ(go->scaleX(), 1.2f);
  Stage::touches().release({110, 110});
  for (int i = 0; i < 4; ++i) Loop::step();
  EXPECT_FLOAT_EQ(go->scaleX(), 1);
  // The names are strung together, so a second click would read "sound_clicksound_click"; the
  // exchange empties the string for the next check.
  EXPECT_EQ(std::exchange(sounds, {}), "sound_click");
  tap({110, 110});  // faster than a frame
  // Eight frames leave time for growing and shrinking, should the quick tap still have started
  // both. The button must not remain swollen.
  for (int i = 0; i < 8; ++i) Loop::step();
  EXPECT_FLOAT_EQ(go->scaleX(), 1);
  EXPECT_EQ(std::exchange(sounds, {}), "sound_click");

  go->setEnabled(false);
  EXPECT_EQ(go->effect(), Effect::Grey);
  tap({110, 110});
  EXPECT_EQ(sounds, "");
  // Grey is a substitute for a missing disabled skin, so it goes when such a skin is set and comes
  // back when the skin is taken away.
  go->setSkin(Button::State::Disabled, make<ColorBox>(80.f, 40.f, rgb(0x333333)));
  EXPECT_EQ(go->effect(), Effect::None) << "it has a look of its own for that";
  go->setSkin(Button::State::Disabled, nullptr);
  EXPECT_EQ(go->effect(), Effect::Grey);
  go->setEnabled(true);
  EXPECT_EQ(go->effect(), Effect::None);
  // A name makes the button known to the locator, through which other code finds it.
  go->setName("btn_go");
  EXPECT_EQ(UIModelLocator::getUI("btn_go"), go);

  const auto shop = scene->add(StyleManager::createButton("shop"), {300, 100});
  Stage::touches().press({310, 110});
  for (int i = 0; i < 4; ++i) Loop::step();
  // This button has a picture of its own for being pressed, "shop_down", and keeps its size
  // instead of swelling.
  EXPECT_EQ(shop->scaleX(), 1);
  Stage::touches().cancel();
}

TEST_F(WidgetTest, ControlsAreDressedOnceByTheirExactClassAndStyle) {
  // A subclass that adds nothing; it still gets no skin, as styles are looked up by the exact
  // class and not by its bases.
  struct Special : GButton {};
  const auto green = scene->add(button(StyleManager::STYLE_BUTTON_GREEN, "确定"), {50, 50});
  EXPECT_EQ(green->bounds(nullptr), (Rect{50, 50, 152, 49}));  // "_up" goes before the bare name
  const auto skin = green->skin();
  // Leaving and entering the scene again with another style must not dress the button a second
  // time, or a skin set by hand would be lost as well.
  scene->remove(green);
  green->addStyleName(StyleManager::STYLE_BUTTON_YELLOW);
  scene->add(green);
  EXPECT_EQ(green->skin(), skin);
  const auto special = make<Special>();
  special->addStyleName(StyleManager::STYLE_BUTTON_GREEN);
  scene->add(special);
  EXPECT_FALSE(special->skin());
}

TEST_F(WidgetTest, ABarOfStepsFillsPieceByPiece) {
  // Gives access to the inner bar that shows the filling. The cast isn't checked and relies on
  // that bar being the first child.
  struct Bar : GSeparateProgressBar {
    double part() const { return static_cast<const GProgressBar&>(*children().front()).value(); }
  };
  const auto bar = scene->add(make<Bar>());
  bar->setValue(7);
  // Without thresholds there is nothing to measure against, so the value stays 0.
  EXPECT_EQ(bar->value(), 0);
  bar->setThresholds({10, 30, 60, 100, 150});
  // Each of the five steps is worth 0.2, however far apart they are. 5 is half of the first step,
  // so 0.1; 45 is two steps and (45 - 30) / (60 - 30) of the third, so 0.4 + 0.1. Below zero the
  // bar is empty.
  const std::pair<int, double> cases[] = {{5, 0.1}, {10, 0.2}, {45, 0.5}, {150, 1}, {-5, 0}};
  for (const auto& [value, part] : cases) {
    bar->setValue(value);
    EXPECT_DOUBLE_EQ(bar->part(), part) << value;
  }
  bar->setValue(45);
  bar->setThresholds({});
  EXPECT_EQ(bar->part(), 0) << "nothing is left of former steps";
}

// A row that shows its record through a binding: bind() reports the value at once and again at
// each change. The row is reused for other records, so the text is cleared first and stays empty
// for null.
struct BonusRow : GListItemRenderer<BonusInfoData> {
  std::string shown;
  void initialize() override {
    GListItemRenderer::initialize();
    setSkin(State::Up, make<ColorBox>(200.f, 40.f, rgb(0x335577)));
  }
  void show(BonusInfoData* bonus) override {
    shown.clear();
    if (bonus) {
      bonus->bind(&BonusInfoData::bonusValue, this, [this](int value) { shown = textOf(value); });
    }
  }
};

TEST_F(WidgetTest, ACellFollowsItsOwnRecordOnlyAndCanBePointedAt) {
  List<BonusInfoData> bonuses;
  for (int i = 0; i < 30; ++i) {
    bonuses.push_back(std::make_shared<BonusInfoData>());
    bonuses.back()->bonusValue = i;
  }
  const auto rows = scene->add(list<BonusRow>({200, 120}));
  rows->setName("rdr_bonus");
  // Each value equals its index, which lets the test tell from a row's text which record it shows.
  rows->fill(bonuses, Select::None);
  // The rows are made in this frame; before it none could be found by name. They are named after
  // the list and their index, such as "rdr_bonus_2".
  DeviceWindow::step();
  const auto row = std::dynamic_pointer_cast<BonusRow>(UIModelLocator::getUI("rdr_bonus_2"));
  ASSERT_TRUE(row);
  bonuses[2]->setProperty(&BonusInfoData::bonusValue, 77);
  EXPECT_EQ(row->shown, "77");

  int others = 0;
  bonuses[2]->bind(&BonusInfoData::bonusValue, scene.get(), [&] { ++others; });
  // The list reuses its rows, so the one that showed record 2 now shows another, or none if its
  // index is negative. A change to record 2 must no longer reach it.
  rows->showIndex(20);
  const int now = row->index();
  ASSERT_NE(now, 2);
  bonuses[2]->setProperty(&BonusInfoData::bonusValue, 78);
  EXPECT_EQ(row->shown, now >= 0 ? textOf(now) : "");
  // One call came from bind() itself and one from the change to 78, so letting go of the row's
  // binding left this one alone.
  EXPECT_EQ(others, 2);  // other views still hear of it

  // scrollTo() also selects what it finds, even in a list filled with Select::None, and brings it
  // into view, so that its row can be found by name.
  rows->scrollTo([](const Ptr<BonusInfoData>& bonus) { return bonus->bonusValue == 12; });
  EXPECT_EQ(rows->selected()->bonusValue, 12);
  EXPECT_TRUE(UIModelLocator::getUI("rdr_bonus_12"));
  rows->reset();
  EXPECT_FALSE(UIModelLocator::getUI("rdr_bonus_12")) << "nothing is there to point at";
  // The predicate accepts anything, so nothing being selected means that the list is empty.
  rows->scrollTo([](const auto&) { return true; });
  EXPECT_FALSE(rows->selected());
}

TEST_F(WidgetTest, AListToldAnewStaysWhereItWasAndAnotherBeginsAtItsTop) {
  const auto rows = scene->add(list<BonusRow>({200, 120}));
  // Fills with new records each time, so the list can't recognise them and has the word in "about"
  // to go by. validate() applies the filling at once; the position read before it could be the old
  // one.
  const auto fill = [&](std::size_t count, const std::string& about) {
    List<BonusInfoData> bonuses;
    while (bonuses.size() < count) bonuses.push_back(std::make_shared<BonusInfoData>());
    rows->fill(std::move(bonuses), Select::None, about);
    rows->validate();
    return rows->scrollPosition().y;
  };
  fill(30, "silver");
  rows->showIndex(20);
  const float place = rows->scrollPosition().y;
  EXPECT_GT(place, 0);
  EXPECT_EQ(fill(30, "silver"), place);
  EXPECT_EQ(fill(30, "gold"), 0);
  rows->showIndex(20);
  // The word is the same, so the list would stay where it was, but three rows don't reach that
  // far; the position is drawn back to the new limit.
  fill(3, "gold");
  EXPECT_EQ(rows->scrollPosition().y, rows->scrollLimit().y);
}

TEST_F(WidgetTest, AnIconGivesItsPictureBackAndShowsItAgain) {
  const auto folder = std::filesystem::temp_directory_path() / "WidgetTest";
  std::filesystem::create_directories(folder);
  const std::string file = folder / "head.png";
  savePng({8, 8, std::vector<std::uint32_t>(64, ~0u)}, file);
  // Loading takes an unknown number of frames, so the window is stepped before each look at the
  // condition.
  const auto drawnUntil = [](auto isSo) {
    return until([&] {
      DeviceWindow::step();
      return isSo();
    });
  };
  const auto head = scene->add(icon(file, {40, 40}));
  int loads = 0;
  head->registCallBack([&] { ++loads; });
  ASSERT_TRUE(drawnUntil([&] { return head->isLoaded(); }));
  // Whoever registers after the picture has loaded is called as well, which makes two calls.
  head->registCallBack([&] { ++loads; });
  EXPECT_EQ(loads, 2);
  scene->remove(head);
  EXPECT_FALSE(head->isLoaded());
  scene->add(head);
  EXPECT_TRUE(drawnUntil([&] { return head->isLoaded(); }));
  // The picture is 8 wide, yet the icon keeps the width of 40 it was made with.
  EXPECT_EQ(head->width(), 40);

  addPicture("other", 8, 8);
  const auto other = ResourceManager::getTexture("other");
  // The source changes while the icon is off the scene. Coming back restores what it gave up on
  // leaving, and that must not replace the newer source.
  scene->remove(head);
  head->setSource(other);
  scene->add(head);
  EXPECT_EQ(head->texture(), other) << "not what it showed before";
  head->setSource(file);
  scene->remove(head);
  head->setSource("");
  scene->add(head);
  EXPECT_EQ(head->url(), "");

  // Whoever waits for it before it is seen is told in any case.
  int settled = 0;
  // This file is never written, so its loading fails; fetch() has to report that too, or whoever
  // waits would wait forever.
  const std::string none = folder / "none.png";
  for (const std::string& source : {file, file, none, none}) {
    // Gives up the former picture, so that the second round with the same file has to fetch it
    // again. The wait below doesn't step the window itself, unlike drawnUntil().
    head->giveBack();
    head->setSource(source);
    head->fetch([&] { ++settled; });
    EXPECT_TRUE(until([&] { return settled > 0; })) << source;
    EXPECT_EQ(head->isLoaded(), source == file);
    settled = 0;
  }
  std::filesystem::remove_all(folder);
}

TEST_F(WidgetTest, ABuildingIsTouchedByItsShape) {
  // A mask pixel covers 5 by 5 of the picture, so 20 by 20 make up its 100 by 100. The alpha is in
  // the top byte and has to exceed 32: (27, 27) falls on pixel (5, 5) with 32 and misses, (32, 27)
  // on pixel (6, 5) with 33 and hits.
  Bitmap mask{20, 20, std::vector<std::uint32_t>(400, 0)};
  mask.at(5, 5) = 32u << 24;
  mask.at(6, 5) = 33u << 24;
  addPicture("house", 100, 100);
  const auto house = scene->add(make<PixelImage>(ResourceManager::getTexture("house"), mask, 5.f));
  EXPECT_NE(Stage::hit({27, 27}), house);
  EXPECT_EQ(Stage::hit({32, 27}), house);
}

}  // namespace
