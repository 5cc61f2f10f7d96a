/*
 * Puts one button with two differently coloured skins on the stage and checks, through a press, a
 * release and a drag off the button, both the pixels drawn and how often the trigger is heard.
 */
#include <gtest/gtest.h>

#include "platform/control/Button.h"
#include "platform/device/DeviceWindow.h"
#include "platform/display/Picture.h"
#include "platform/display/Stage.h"

namespace {

struct ButtonTest : testing::Test {
  void SetUp() override { Stage::game().removeAll(); }
  void TearDown() override { Stage::game().removeAll(); }
};

TEST_F(ButtonTest, APressOnAButtonIsSeenAndHeard) {
  auto button = make<Button>();
  button->setSkin(Button::State::Up, make<ColorBox>(160.f, 50.f, rgb(0x2f7d4f)));
  button->setSkin(Button::State::Down, make<ColorBox>(160.f, 50.f, rgb(0x17492f)));
  button->setText("出征");
  Stage::game().add(button, {100, 100});
  DeviceWindow::step();
  // Pixels hold alpha, blue, green and red from the highest byte down, so 0x2f7d4f is read back as
  // 0xff4f7d2f.
  EXPECT_EQ(Stage::picture().at(110, 110), 0xff4f7d2fu);

  int presses = 0;
  button->on(TRIGGERED, button.get(), [&] { ++presses; });
  Stage::touches().press({120, 120});
  DeviceWindow::step();
  EXPECT_EQ(Stage::picture().at(110, 110), 0xff2f4917u);
  Stage::touches().release({120, 120});
  EXPECT_EQ(presses, 1);
  Stage::touches().press({120, 120});
  Stage::touches().move({20, 20});
  Stage::touches().release({20, 20});
  EXPECT_EQ(presses, 1);
  DeviceWindow::step();
}

}  // namespace
