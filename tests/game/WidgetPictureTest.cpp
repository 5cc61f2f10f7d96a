#include <gtest/gtest.h>

#include "game/common/ColorUtil.h"
#include "game/component/GList.h"
#include "game/component/GPickerList.h"
#include "game/component/GProgressBar.h"
#include "game/component/core/StyleWather.h"
#include "platform/control/CheckBox.h"
#include "platform/control/TabBar.h"
#include "support/Packs.h"

namespace {

struct City {
  std::string name;
};

struct NumberRow : GListItemRenderer<int> {
  Ptr<GLabel> text;

  void initialize() override {
    GListItemRenderer::initialize();
    StyleWather::styleButton(*this, &StyleManager::texture, "item", {260, 60});
    text = add(label("black-22", "", {.align = Align::Center, .maxWidth = 260}), {0, 16});
  }
  void show(const int* number) override { text->setText(number ? "No. " + textOf(*number) : ""); }
};

struct Page : Container {
  void initialize() override {
    add(image("windowBg", {960, 640}));
    add(image("windowBox", {940, 526}), {10, 64});
    const char* const styles[] = {"black-16",     "black-20",     "black-22",    "black-24",
                                  "black-30",     "black-bf-16",  "black-bf-22", "black-bf-30",
                                  "blackgrow-24", "lishugrow-30", "artNumber-60"};
    float y = 70;
    for (const char* style : styles) {
      const auto text = add(label(style, std::string(style) + " 出征 123"), {30, y});
      y += text->height() + 2;
    }
    y = 70;
    for (const char* style :
         {StyleManager::STYLE_BUTTON_GREEN, StyleManager::STYLE_BUTTON_YELLOW}) {
      const auto on =
          add(button(style, LocaleManager::getString("common.confirm.@text")), {330, y});
      const auto off =
          add(button(style, LocaleManager::getString("common.cancel.@text")), {490, y});
      off->setEnabled(false);
      y += 60;
      static_cast<void>(on);
    }
    add(StyleManager::createComponentByStyle<CheckBox>(), {330, 200})->setText("check");
    const auto checked = add(StyleManager::createComponentByStyle<CheckBox>(), {450, 200});
    checked->setText("checked");
    checked->setSelected(true);
    add(make<Button>(), {580, 200})->setText("plain");

    const auto bar = add(StyleManager::createComponentByStyle<GProgressBar>(
                             StyleManager::STYLE_PROGRESSBAR_NORMAL, {300, 24}),
                         {330, 260});
    bar->setValue(0.4);
    bar->setStateText("400/1000");
    add(StyleManager::createComponentByStyle<GProgressBar>(StyleManager::STYLE_PROGRESSBAR_EXP,
                                                           {300, 16}),
        {330, 295})
        ->setValue(0.7);
    const auto steps = add(make<GSeparateProgressBar>(300.f, 24.f), {330, 325});
    steps->setThresholds({10, 30, 60, 100, 150});
    steps->setValue(45);

    const auto cities = add(make<GPickerList<City>>(&City::name), {330, 580});
    List<City> all;
    for (const char* name : {"许昌", "洛阳", "长安"})
      all.push_back(std::make_shared<City>(City{name}));
    cities->fill(all);
    DeviceWindow::step();
    cities->open();

    const auto rows = add(list<NumberRow>({260, 400}, vertical(5)), {670, 70});
    rows->fill({1, 2, 3, 4, 5, 6, 7, 8, 9, 10});
    rows->setScrollPosition({0, 30});

    const auto tabs = add(make<TabBar>(), {640, 500});
    tabs->setTabs(make<Collection<int>>(std::vector{1, 2}));
  }
};

struct WidgetPictureTest : testing::Test {
  const std::string app = Files::folder(Folder::App);
  void TearDown() override {
    Files::setFolder(Folder::App, app);
    Stage::open(960, 640);
  }
};

TEST_F(WidgetPictureTest, EveryControlIsDrawn) {
  const struct {
    const char* language;
    int width, height;
  } cases[] = {{"zh_CN", 960, 640}, {"en_US", 1920, 1280}};
  for (const auto& [language, width, height] : cases) {
    if (!usePacks(language)) GTEST_SKIP() << "run tools/edition first";
    StageManager::prepare(960, 640);
    StageManager::startup();
    Stage::open(width, height);
    const auto page = Stage::game().add(make<Page>());
    savePicture(std::string("controls-") + language);
    page->removeFromParent();
  }
}

}  // namespace
