/*
 * Builds one scene of 960 by 640 from the platform's controls, texts, clips, masks, movies and
 * effects, and compares its pixels before and after the textures or the whole graphics device are
 * lost. Gallery lays out eight panels, each filled by a function of its own from the pictures of
 * one shared Skin. The comparison is exact, so whatever is put into the scene has to come to rest
 * and look the same in each later frame. A second test places the statistics panel on the stage,
 * which the first has left empty again.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "platform/control/CheckBox.h"
#include "platform/control/ImageLoader.h"
#include "platform/control/ListView.h"
#include "platform/control/Picker.h"
#include "platform/control/ProgressBar.h"
#include "platform/control/Statistics.h"
#include "platform/control/TabBar.h"
#include "platform/core/Report.h"
#include "platform/device/DeviceWindow.h"
#include "platform/display/Gpu.h"
#include "platform/display/Mask.h"
#include "platform/display/Movie.h"
#include "platform/display/Stage.h"
#include "platform/text/Fonts.h"
#include "platform/text/TextInput.h"
#include "support/ProjectFile.h"
#include "support/RowOf.h"
#include "support/Skin.h"

namespace {

// Made at the first call and never destroyed, so no destructor runs for it at the end of the
// program, when other statics may be gone already.
const Skin& skin() {
  static const auto& skin = *new Skin;
  return skin;
}

const TextFormat LIGHT{.size = 18, .color = rgb(0xf0e1b6)};

// A row with a name in it. The base is initialized before the row is dressed, and ::skin() with
// its colons means the function above, whatever members the row inherits.
struct GeneralRow : RowOf<std::string> {
  void initialize() override {
    ListRow::initialize();
    ::skin().dress(*this, 190, 34, "row");
  }
  // Rows are used again for other entries, so a null name has to clear the text of the one before.
  void show(const std::string* name) override { setText(name ? *name : ""); }
};

// Everything that the platform shows, in one place.
struct Gallery : Container {
  // The panels leave gaps of 8: the left column ends at 8 + 306 = 314 and the middle one starts at
  // 322, ends at 642, and the right one runs from 650 to 952. Downwards the left column goes 8 to
  // 208, 216 to 420 and 428 to 632. A panel that changes its size has to keep this sum.
  void initialize() override {
    add(make<TiledPicture>(skin().atlas()->texture("weave")))->setSize(960, 640);
    addButtons(panel("按钮 Buttons", {8, 8, 306, 200}));
    addValues(panel("选择 Values", {8, 216, 306, 204}));
    addLists(panel("列表 Lists", {8, 428, 306, 204}));
    addTexts(panel("文字 Seven languages", {322, 8, 320, 320}));
    addClips(panel("裁剪 Clips and masks", {650, 8, 302, 320}));
    addMovies(panel("动画 Movies", {322, 336, 320, 96}));
    addFilters(panel("滤镜 Filters", {322, 440, 630, 192}));
    addSlices(panel("九宫 Slices", {650, 336, 302, 96}));
  }

 private:
  // Adds a framed box with its title and returns it for filling. The picture goes in first so that
  // the rest is drawn over it. Positions inside count from the panel's corner, and the title takes
  // the top, so contents start at about 30. The gallery holds the panel as its child, which keeps
  // the reference valid after the local pointer is gone.
  Container& panel(const std::string& title, const Rect& area) {
    const auto panel = add(make<Container>(), {area.x, area.y});
    panel->add(skin().picture("panel", area.width, area.height));
    const auto label =
        panel->add(make<Label>(TextFormat{.size = 15,
                                          .color = rgb(0xffe377),
                                          .bold = true,
                                          .edge = TextEdge{Coat::Outline, 1.5f, rgb(0x1a0c06)}}),
                   {12, 6});
    label->setText(title);
    return *panel;
  }

  // The button has no parent yet; the caller must add it to something or hold the pointer.
  static Ptr<Button> button(const std::string& text, float width = 130) {
    const auto made = make<Button>();
    skin().dress(*made, width, 38);
    made->setText(text);
    return made;
  }

  static void addButtons(Container& panel) {
    panel.add(button("出征 March"), {14, 34});
    panel.add(button("Disabled"), {158, 34})->setEnabled(false);
    panel.add(button("Selected"), {14, 80})->setSelected(true);
    const auto coin = panel.add(button("1,280"), {158, 80});
    coin->setIcon(make<Picture>(skin().atlas()->texture("coin0")));
    const auto tabs = panel.add(make<TabBar>(), {14, 138});
    tabs->setGap(4);
    // The dress is set before the tabs, so it is there when they are made. Three tabs of 88 with
    // gaps of 4 take 272 of the panel's 306.
    tabs->setDress([](Tab& tab, int index) {
      skin().dress(tab, 88, 38, "row");
      // The index isn't checked against the three names, so a further tab needs a further name
      // here.
      tab.setText(std::array{"Heroes", "Arms", "粮草"}[static_cast<std::size_t>(index)]);
    });
    tabs->setTabs(make<Collection<int>>(std::vector{0, 1, 2}));
  }

  // Serves check boxes and radio buttons alike: the first icon is the usual one, the second takes
  // its place while the toggle is selected.
  template <typename Toggle>
  static Ptr<Toggle> toggle(const std::string& text) {
    const auto made = make<Toggle>();
    made->setTextFormat(LIGHT);
    made->setIcon(make<Picture>(skin().atlas()->texture("square")));
    made->setIcon(make<Picture>(skin().atlas()->texture("ticked")), Button::Form::Selected);
    made->setLabelOffset({6, 0});
    made->setText(text);
    return made;
  }

  static void addValues(Container& panel) {
    panel.add(toggle<CheckBox>("Music"), {14, 32})->setSelected(true);
    panel.add(toggle<CheckBox>("Sound"), {150, 32});
    // The group's choices are placed relative to the group, so the second stands at 14 + 136 = 150
    // in the panel, below the second check box.
    const auto group = panel.add(make<RadioGroup>(), {14, 66});
    group->addChoice(toggle<RadioButton>("Attack"), {0, 0});
    group->addChoice(toggle<RadioButton>("Defend"), {136, 0});
    const auto bar = panel.add(make<ProgressBar>(), {14, 104});
    bar->setBack(skin().picture("groove", 278, 20));
    bar->setFill(skin().picture("fill", 20, 20));
    bar->setValue(0.62);
    // The frame is a picture of its own under the input. The input is set in by 8 and 4, and its
    // width of 262 is 278 less 8 on both sides.
    panel.add(skin().picture("field", 278, 30), {14, 130});
    const auto field = panel.add(make<TextInput>(), {22, 134});
    field->setFormat({.size = 18, .color = rgb(0x3a2414)});
    field->setWidth(262);
    field->setText("赵云 Zhao Yun");
    const auto picker = panel.add(make<Picker>(), {14, 164});
    skin().dress(picker->button(), 278, 34, "row");
    // The closed picker shows this text whatever is selected, as the index is ignored.
    picker->setText([](int) { return "洛阳 Luoyang"; });
    picker->list().setRows([] { return make<GeneralRow>(); }, vertical());
    picker->list().setEntries(make<Collection<std::string>>(std::vector<std::string>{"洛阳"}));
  }

  static void addLists(Container& panel) {
    const auto list = panel.add(ListView::of<GeneralRow>(vertical(3)), {14, 32});
    list->setSize(204, 160);
    list->setBar(ScrollArea::Bar::Fixed);
    list->thumb().setSkin(Button::State::Up, skin().picture("fill", 8, 40));
    list->setEntries(make<Collection<std::string>>(
        std::vector<std::string>{"关羽 Guan Yu", "张飞 Zhang Fei", "赵云 Zhao Yun", "马超 Ma Chao",
                                 "黄忠 Huang Zhong", "诸葛亮 Kongming", "庞统 Pang Tong"}));
    list->setSelectedIndex(1);
    // Comes last, because filling and selecting may scroll the list too. Seven rows of 34 with
    // gaps of 3 are 256 high, so 96 lie outside the 160 in view, and 14 cuts the first row to show
    // the clipping at the edge.
    list->setScrollPosition({0, 14});
    const auto loader = panel.add(make<ImageLoader>(), {224, 32});
    loader->setSource(skin().atlas()->texture("scene"));
    // Keeps the shape that scene() gives the same picture, three quarters as high as wide: 68 *
    // 0.75 = 51.
    loader->setSize(68, 51);
  }

  static void addTexts(Container& panel) {
    const char* const texts[] = {"率 12,000 兵马攻打洛阳？",        "率 12,000 兵馬攻打洛陽？",
                                 "12,000의 병력으로 공격합니까?",   "兵12,000で洛陽を攻めますか？",
                                 "Dẫn 12.000 quân đánh Lạc Dương?", "นำทัพ 12,000 บุกลั่วหยางหรือไม่?",
                                 "March with 12,000 troops?"};
    float y = 30;
    // The lines stand 28 apart from 30 to 198 and leave y at 226 for the marked-up line below.
    // Another language would push that line to 254, close to the large words at 264.
    for (const char* text : texts) {
      panel.add(make<Label>(LIGHT), {14, y})->setText(text);
      y += 28;
    }
    const auto marked = panel.add(make<Label>(LIGHT), {14, y});
    // Has to be on for the tags to be taken as markup and not shown as text.
    marked->setMarkup(true);
    marked->setText(
        "<font color='#9be05a'>Green</font>, <b>bold</b>, <u>underlined</u>, "
        "<font size='26'>large</font>");
    panel
        .add(make<Label>(TextFormat{.size = 34,
                                    .color = rgb(0xffe377),
                                    .edge = TextEdge{Coat::Outline, 2.5f, rgb(0x7a1a10)}}),
             {14, 264})
        ->setText("大捷");
    panel
        .add(make<Label>(TextFormat{
                 .size = 34, .color = Color{}, .edge = TextEdge{Coat::Glow, 6, rgb(0xff7e00)}}),
             {110, 264})
        ->setText("Victory!");
  }

  // The height follows from the width: 128 gives 96, 100 gives 75, 80 gives 60. The numbers of the
  // clips and masks rely on 128 by 96.
  static Ptr<Picture> scene(float width = 128) {
    const auto picture = make<Picture>(skin().atlas()->texture("scene"));
    picture->setSize(width, width * 0.75f);
    return picture;
  }

  static void addClips(Container& panel) {
    panel.add(scene(), {12, 32})->setClip(Rect{14, 8, 100, 80});
    const auto turned = panel.add(make<Container>(), {222, 38});
    turned->add(scene(), {-64, 0});
    turned->setClip(Rect{-45, 10, 90, 70});
    // The pivot moves to the middle of the picture's height, and the position moves down by the
    // same 48, from 38 to 86, so the picture stays in place and turns about its centre. The child
    // reaches from -64 to 64, and the clip from -45 to 45 lies evenly within it.
    turned->setPivot({0, 48});
    turned->setPosition({222, 86});
    turned->setRotation(0.4f);
    // A circle about the picture's centre, {64, 48}, whose radius of 44 stays inside the 96 of its
    // height.
    panel.add(scene(), {12, 140})->setMask(joined({}, {{{64, 48}, 44}}));
    panel.add(scene(), {160, 140})
        ->setMask(joined({{0, 30, 128, 36}}, {{{40, 48}, 34}, {{92, 48}, 26}}));
    const auto mirrored = panel.add(scene(96), {120, 238});
    mirrored->setScaleX(-1);
    const auto leaning = panel.add(scene(80), {170, 242});
    leaning->setSkew({-0.35f, 0});
    leaning->setAlpha(0.8f);
  }

  static void addMovies(Container& panel) {
    for (int i = 0; i < 8; ++i) {
      const auto coin = panel.add(make<Movie>(skin().atlas()->textures("coin"), 10.f),
                                  {14 + static_cast<float>(i) * 37, 42});
      // Each coin shows another frame and is stopped there. A running movie would change between
      // the pictures that are compared.
      coin->setCurrentFrame(i);
      coin->pause();
    }
  }

  // The button overlaps the picture and sticks out of it, to 34 + 92 = 126 against 100, so an
  // effect has to treat the two as one image with an uneven outline.
  static Ptr<Container> group() {
    const auto group = make<Container>();
    group->add(scene(100));
    group->add(button("Battle", 92), {34, 50});
    return group;
  }

  // Shows the same group four times, 152 apart, and the first has no effect, for comparison.
  static void addFilters(Container& panel) {
    const auto caption = [&](const char* text, float x) {
      panel.add(make<Label>(TextFormat{.size = 15, .color = rgb(0xcbb68a)}), {x, 156})
          ->setText(text);
    };
    panel.add(group(), {20, 42});
    caption("As it is", 20);
    panel.add(group(), {172, 42})->setEffect(Effect::Grey);
    caption("Grey", 172);
    panel.add(group(), {324, 42})->setEffect(Effect::Unsaturated);
    caption("Unsaturated", 324);
    panel.add(group(), {476, 42})->setGlow(Glow{rgb(0xffff00), 1, 8});
    caption("Glowing", 476);
  }

  // One picture is drawn in several sizes, down to a width of 12, to show how its borders hold up
  // when there is little room between them.
  static void addSlices(Container& panel) {
    panel.add(skin().picture("chosen", 120, 48), {14, 34});
    panel.add(skin().picture("chosen", 50, 24), {146, 34});
    panel.add(skin().picture("chosen", 12, 48), {208, 34});
    panel.add(skin().picture("groove", 60, 10), {232, 34});
    panel.add(skin().picture("fill", 60, 30), {232, 52});
  }
};

TEST(Gallery, ShowsEverythingAndComesBackPixelByPixel) {
  Scope listening;
  std::string missing;
  // Collects the font and the character's number, so a failing check below tells which glyph is
  // lacking. The listener ends with its scope when the test returns.
  Fonts::missing().add(listening, [&](const std::string& font, char32_t character) {
    missing += font + ' ' + std::to_string(character) + ' ';
  });
  const auto gallery = Stage::game().add(make<Gallery>());
  // Gives whatever arrives or fades in during the first frames time to finish; otherwise it would
  // count as a difference later.
  for (int i = 0; i < 80; ++i) DeviceWindow::step();
  const Bitmap before = Stage::picture();
  const std::string folder = projectFile("build/pictures");
  std::filesystem::create_directories(folder);
  // Written for people to look at; no check reads it.
  savePng(before, folder + "/gallery.png");
  EXPECT_EQ(missing, "");

  // Nothing in the scene is told about this, so the textures have to be back within four steps by
  // themselves.
  skin().atlas()->release();
  for (int i = 0; i < 4; ++i) DeviceWindow::step();
  EXPECT_EQ(Stage::picture().pixels, before.pixels);

  Gpu::lose();
  // The same size as before, since the two pictures are compared as plain lists of pixels.
  Stage::open(before.width, before.height);
  for (int i = 0; i < 4; ++i) DeviceWindow::step();
  EXPECT_EQ(Stage::picture().pixels, before.pixels);
  gallery->removeFromParent();
}

TEST(Gallery, StatisticsStandAtTheRightEdgeAndLetTouchesThrough) {
  Statistics::show(true, 2);
  DeviceWindow::step();
  // The panel was added last, so it is the last child of the root. The pointer also keeps it alive
  // for the question after it has been hidden.
  const Ptr<Node> panel = Stage::root().children().back();
  const Rect area = panel->bounds(nullptr);
  EXPECT_EQ(area.right(), Stage::width());
  EXPECT_NEAR(area.y + area.height / 2, Stage::height() / 2, 1);
  // Just inside the panel's corner a touch finds nothing, neither the panel nor anything below it,
  // which needs an otherwise empty stage.
  EXPECT_EQ(Stage::hit({area.x + 5, area.y + 5}), nullptr);
  Statistics::show(false);
  EXPECT_FALSE(panel->isOnStage());
}

}  // namespace
