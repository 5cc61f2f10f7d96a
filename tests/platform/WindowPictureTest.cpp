/*
 * Compares the pixels in the window with what the stage should show, whether a part or the whole
 * of it has changed since the last frame. The fixture lays a large ground under everything and
 * steps twenty frames before a test begins. A test then changes nodes, steps once and reads the
 * result back through inWindow, to check it against known colours or against Stage::picture.
 */
#include <GLES3/gl3.h>
#include <gtest/gtest.h>

#include "platform/device/DeviceWindow.h"
#include "platform/display/Picture.h"
#include "platform/display/Stage.h"
#include "platform/text/Label.h"

namespace {

// The bytes R, G, B, A are read as one little-endian word, so rgb(0x102030) is seen as 0xff302010.
constexpr std::uint32_t RED = 0xff0000ff, GROUND = 0xff302010;

struct WindowPicture : testing::Test {
  void SetUp() override {
    Stage::game().removeAll();
    ground = Stage::game().add(make<ColorBox>(2'000.f, 2'000.f, rgb(0x102030)));
    for (int i = 0; i < 20; ++i) DeviceWindow::step();
  }
  void TearDown() override { Stage::game().removeAll(); }

  // All of the stage changes with it.
  void moveGround() { ground->setX(ground->x() - 1); }

  // Its uppermost rows.
  static Bitmap inWindow() {
    constexpr int HEIGHT = 100;
    const int width = static_cast<int>(Stage::width());
    std::vector<std::uint32_t> upward(std::size_t(width) * HEIGHT);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    // GL counts rows from the bottom: the uppermost 100 begin at height - 100, and the loop below
    // turns them over.
    glReadPixels(0, static_cast<int>(Stage::height()) - HEIGHT, width, HEIGHT, GL_RGBA,
                 GL_UNSIGNED_BYTE, upward.data());
    Bitmap picture{width, HEIGHT, {}};
    for (auto row = upward.end(); row != upward.begin(); row -= width)
      picture.pixels.insert(picture.pixels.end(), row - width, row);
    return picture;
  }

  Ptr<Node> ground;
};

TEST_F(WindowPicture, IsEachFrameHoweverMuchOfItHasChanged) {
  const auto mark = Stage::game().add(make<ColorBox>(10.f, 10.f, rgb(0xff0000)), {40, 20});
  const std::string_view changes = "ppWpWWWWWWWWWWWWWWWWpppWWp";  // a part, or the whole
  for (std::size_t frame = 0; frame < changes.size(); ++frame) {
    const int x = 40 + 20 * static_cast<int>(frame);
    mark->setX(static_cast<float>(x));
    if (changes[frame] == 'W') moveGround();
    DeviceWindow::step();
    const Bitmap seen = inWindow();
    EXPECT_EQ(seen.at(x + 5, 25), RED) << frame;
    // Where the mark stood before, the ground must be back: at frame 2 it stands at 80, and 45 and
    // 65 are looked at.
    for (int before = 45; before < x; before += 20) EXPECT_EQ(seen.at(before, 25), GROUND) << frame;
    if (frame % 3 > 0) continue;
    glClear(GL_COLOR_BUFFER_BIT);  // as if another window had covered it
    EXPECT_TRUE(Stage::drawAgain());
    EXPECT_TRUE(inWindow().pixels == seen.pixels) << frame;
  }
}

TEST_F(WindowPicture, KeepsItsLettersWhileOthersComeAndGo) {
  const auto text = Stage::game().add(make<Label>(TextFormat{.size = 90}));
  for (int frame = 0; frame < 40; ++frame) {
    std::string letters;
    for (int i = 0; i < 10; ++i) {  // ten Han characters that nobody has seen yet
      // They run from 0x4e00 to 0x4f8f in the 40 frames. Each takes three bytes in UTF-8, 0x4e00
      // being e4 b8 80.
      const int letter = 0x4e00 + frame * 10 + i;
      letters +=
          {static_cast<char>(0xe0 | letter >> 12), static_cast<char>(0x80 | (letter >> 6 & 63)),
           static_cast<char>(0x80 | (letter & 63))};
    }
    text->setText(letters);
    moveGround();
    DeviceWindow::step();
    const Bitmap seen = inWindow();
    Bitmap shot = Stage::picture();
    // Cut to as many rows as inWindow has read.
    shot.pixels.resize(seen.pixels.size());
    ASSERT_TRUE(shot.pixels == seen.pixels) << frame;
  }
}

}  // namespace
