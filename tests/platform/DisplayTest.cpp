/*
 * Checks what appears on the stage and how it moves: pictures cut from a small atlas, decoding,
 * effects, clipping, movies and tweens. The fixture builds its atlas from pixels made in code, so
 * expected colours are known exactly. Tests put nodes on the shared stage, step frames or time by
 * hand, and then read single pixels back or compare the order of events collected in a string.
 */
#include <gtest/gtest.h>

#include "platform/core/Loop.h"
#include "platform/device/DeviceWindow.h"
#include "platform/display/Atlas.h"
#include "platform/display/Gpu.h"
#include "platform/display/Movie.h"
#include "platform/display/SlicedPicture.h"
#include "platform/display/Stage.h"
#include "platform/motion/Tween.h"
#include "support/Until.h"

namespace {

// Red is in the lowest byte and alpha in the highest, as in the pixels read back from the stage.
constexpr std::uint32_t RED = 0xff0000ff, GREEN = 0xff00ff00, BLUE = 0xffff0000, WHITE = 0xffffffff;

struct DisplayTest : testing::Test {
  void SetUp() override {
    Stage::game().removeAll();  // what another test's city has left
    // Four squares of 2 by 2 side by side: red at x 0, green at 2, blue at 4, white at 6. The
    // atlas below names them C1, c2, c10 and trimmed.
    Bitmap pixels{8, 2, std::vector<std::uint32_t>(16, RED)};
    for (int y = 0; y < 2; ++y) {
      for (int x = 2; x < 8; ++x) pixels.at(x, y) = x < 4 ? GREEN : x < 6 ? BLUE : WHITE;
    }
    atlas = make<Atlas>(make<Sheet>([pixels] { return pixels; }));
    atlas->read(
        "<TextureAtlas><SubTexture name='c2' x='2' width='2' height='2'/>"
        "<SubTexture name='C1' x='0' width='2' height='2'/>"
        "<SubTexture name='c10' x='4' width='2' height='2'/>"
        "<SubTexture name='trimmed' x='6' width='2' height='2' frameX='-4' frameY='-4' "
        "frameWidth='10' "
        "frameHeight='10'/></TextureAtlas>");
  }
  void TearDown() override { Stage::game().removeAll(); }

  Ptr<Picture> show(const char* name, Point at, float size) {
    const auto picture = Stage::game().add(make<Picture>(atlas->texture(name)), at);
    picture->setSize(size, size);
    return picture;
  }
  std::uint32_t at(int x, int y) { return Stage::picture().at(x, y); }

  Ptr<Atlas> atlas;
};

TEST_F(DisplayTest, AtlasNamesAreOrderedWithoutCaseAndTrimmedPicturesKeepTheirPlace) {
  // The beginning is matched with its case, so C1 is missing here. Only the order ignores case.
  EXPECT_EQ(atlas->names("c"), (std::vector<std::string>{"c10", "c2"}));
  EXPECT_EQ(atlas->names(), (std::vector<std::string>{"C1", "c10", "c2", "trimmed"}));
  EXPECT_EQ(atlas->texture("unknown"), nullptr);
  // The white square is at 4, 4 in a frame of 10 by 10. Shown at 10, 10 and 100 wide, it is ten
  // times as large and covers 50 to 70, so 60 is white and 45 is still empty.
  show("trimmed", {10, 10}, 100);
  DeviceWindow::step();
  DeviceWindow::step();
  EXPECT_EQ(at(60, 60), WHITE);
  EXPECT_EQ(at(45, 60), 0xff000000);
}

TEST_F(DisplayTest, PicturesShowAgainWhenTheirMemoryComesBack) {
  show("C1", {0, 0}, 50);
  const auto sliced =
      Stage::game().add(make<SlicedPicture>(atlas->texture("c2"), Rect{1, 0, 0, 2}), {60, 0});
  sliced->setSize(80, 40);
  for (int i = 0; i < 3; ++i) DeviceWindow::step();
  const Bitmap before = Stage::picture();
  EXPECT_EQ(before.at(25, 25), RED);
  EXPECT_EQ(before.at(100, 20), GREEN);
  // Two losses in turn, first the atlas alone, then everything the GPU held. The nodes are not
  // touched, and yet the same pixels must come back.
  atlas->release();
  DeviceWindow::step();
  for (int i = 0; i < 3; ++i) DeviceWindow::step();
  EXPECT_EQ(Stage::picture().pixels, before.pixels);
  Gpu::lose();
  Stage::refresh();
  Stage::open(960, 640);
  for (int i = 0; i < 3; ++i) DeviceWindow::step();
  EXPECT_EQ(Stage::picture().pixels, before.pixels);
}

TEST_F(DisplayTest, BrokenPicturesEndInAResult) {
  std::string huge = "\x89PNG\r\n\x1a\n";
  // Pads the signature to the 16 bytes that come before width and height in a PNG. Both are
  // 0xea60, which is 60000, so the header promises 3.6 billion pixels with no data behind them.
  huge.resize(16);
  huge += std::string("\0\0\xea\x60\0\0\xea\x60", 8);
  const std::string hugeGif("GIF89a\x60\xea\x60\xea\0\0\0,\0\0\0\0\x60\xea\x60\xea\0\x02", 24);
  for (const std::string& bytes : {std::string(), std::string("no picture"), huge, hugeGif}) {
    const auto sheet = make<Sheet>([bytes] { return decode(bytes); });
    std::optional<bool> loaded;
    sheet->load([&](bool good) { loaded = good; });
    EXPECT_TRUE(until([&] { return loaded.has_value(); }));
    EXPECT_EQ(loaded, false);
    // A sheet that has failed once must answer the next request too, rather than leave it waiting.
    loaded.reset();
    sheet->load([&](bool good) { loaded = good; });
    EXPECT_TRUE(until([&] { return loaded.has_value(); }));
  }
}

// Red is 1, green 2; 0 lets through what lies below.
std::string gif(int width, int height) {
  // Sizes are written low byte first: 8000 becomes 64 and then 31, as 31 * 256 + 64 = 8000.
  return std::string("GIF89a") + static_cast<char>(width & 255) + static_cast<char>(width >> 8) +
         static_cast<char>(height & 255) + static_cast<char>(height >> 8) +
         std::string("\x81\0\0\0\0\0\xff\0\0\0\xff\0\0\0\xff", 15);
}

std::string gifFrame(char left, char width, char height, const std::string& colors) {
  // Each color takes 6 bits and the end code 3 more. For six colors that is 39 bits, or 5 bytes,
  // and 1 + 36 / 8 + 1 gives 6.
  std::string codes(1 + colors.size() * 6 / 8 + 1,
                    '\0');  // each color after a "clear", 3 bits each
  std::size_t bit = 0;
  const auto put = [&](int code) {
    for (int i = 0; i < 3; ++i, ++bit) {
      codes[bit / 8] = static_cast<char>(codes[bit / 8] | (code >> i & 1) << bit % 8);
    }
  };
  // 4 is the clear code and 5 the end. Clearing before each color keeps the code table from
  // growing, so codes stay 3 bits wide. Bits fill from the lowest up: a leading '1' puts 4 and
  // then 1 << 3 into the first byte, which makes 12.
  for (const char color : colors) put(4), put(color - '0');
  put(5);
  // The lengths are given because the pieces contain zero bytes, at which a plain literal would
  // end.
  return std::string("\x21\xf9\x04\x01\x05\0\0\0,", 9) + left + std::string(3, '\0') + width +
         '\0' + height + std::string("\0\0\x02", 3) + static_cast<char>(codes.size()) + codes +
         '\0';
}

TEST_F(DisplayTest, AGifKeepsWithinItsPictureWhateverItsFramesSay) {
  // The second frame starts at x 1 and is 3 by 2, but the picture is only 2 by 1. Just its first
  // pixel falls inside, and red replaces the green there.
  const std::string two = gif(2, 1) + gifFrame(0, 2, 1, "12") + gifFrame(1, 3, 2, "111222");
  const auto frames = decodeAnimation(two + gifFrame(0, 2, 1, "22").substr(0, 20));
  ASSERT_EQ(frames.size(), 2u);  // the last is cut off
  EXPECT_EQ(frames[0].milliseconds, 50);
  EXPECT_EQ(frames[0].bitmap.pixels, (std::vector{RED, GREEN}));
  EXPECT_EQ(frames[1].bitmap.pixels, (std::vector{RED, RED}));
  EXPECT_EQ(decode(two).pixels, frames[0].bitmap.pixels);
  // The picture's own size decides, not the frame's: 64 million pixels are refused although the
  // only frame has one.
  EXPECT_FALSE(decode(gif(8000, 8000) + gifFrame(0, 1, 1, "1")));
  EXPECT_FALSE(decode(gif(0, 1) + gifFrame(0, 1, 1, "1")));
}

TEST_F(DisplayTest, EffectsReachEverythingInside) {
  const auto group = Stage::game().add(make<Container>(), {100, 100});
  group->add(make<ColorBox>(50.f, 50.f, rgb(0x64c832)));
  group->setEffect(Effect::Grey);
  DeviceWindow::step();
  // 0.3 * 100 + 0.6 * 200 = 150, compared with the red byte.
  const int grey = static_cast<int>(0.3 * 0x64 + 0.6 * 0xc8);
  EXPECT_NEAR(at(120, 120) & 0xff, grey, 1);
  group->setEffect(Effect::None);
  group->setGlow(Glow{rgb(0xff0000), 1, 10});
  DeviceWindow::step();
  EXPECT_EQ(at(120, 120), 0xff32c864);
  // 96 is 4 outside the group's edge and within the glow's 10, while 80 is 20 away and stays
  // black.
  EXPECT_GT(at(96, 120) & 0xff, 60u);
  EXPECT_EQ(at(80, 120), 0xff000000);
  const Bitmap alone = group->snapshot();
  EXPECT_EQ(alone.width, 50);
  EXPECT_EQ(alone.at(25, 25), 0xff32c864);
}

TEST_F(DisplayTest, ATurnedNodeIsCutAlongItsOwnEdges) {
  const auto window = Stage::game().add(make<Container>(), {200, 200});
  window->add(make<ColorBox>(400.f, 400.f, Color{}), {-200, -200});
  // Turned by 45 degrees, the square's corners lie 50 * 1.414, about 71, from its centre, so the
  // point 65 above is inside. 155, 155 is about 64 away, but towards the middle of a side, which
  // is only 50 away. Mirroring leaves the square as it is and must change nothing.
  window->setClip(Rect{-50, -50, 100, 100});
  for (const float mirrored : {1.f, -1.f}) {
    window->setScaleX(mirrored);
    window->setRotation(std::acos(-1.f) / 4);
    DeviceWindow::step();
    EXPECT_EQ(at(200, 200), WHITE);
    EXPECT_EQ(at(200, 135), WHITE);  // near the upper corner
    EXPECT_EQ(at(155, 155), 0xff000000);
    EXPECT_EQ(Stage::hit({155, 155}), nullptr);
  }
}

TEST_F(DisplayTest, NothingIsWalkedOrDrawnWhileNothingChanges) {
  struct Counted : Node {
    mutable int paints = 0;
    Rect content() const override { return {0, 0, 10, 10}; }
    void paint(const Place&, Canvas&) const override { ++paints; }
  };
  const auto counted = Stage::game().add(make<Counted>());
  const auto hidden = Stage::game().add(make<Container>());
  const auto inside = hidden->add(make<ColorBox>(10.f, 10.f, Color{}));
  hidden->setVisible(false);
  DeviceWindow::step();
  const int before = counted->paints;
  for (int i = 0; i < 10; ++i) {
    // A change inside a hidden container must not cause a drawing. Showing the container does, and
    // the unchanged node is then painted once more.
    inside->setX(static_cast<float>(i + 1));  // nobody sees it
    EXPECT_FALSE(Stage::draw());
  }
  EXPECT_EQ(counted->paints, before);
  hidden->setVisible(true);
  EXPECT_TRUE(Stage::draw());
  EXPECT_EQ(counted->paints, before + 1);
}

TEST_F(DisplayTest, AMovieTellsEveryFrameInItsTurnAndTheEndBeforeItLoops) {
  const auto movie = make<Movie>(atlas->textures("c"), 10.f);
  std::string heard;
  movie->on(MOVIE_FRAME, movie.get(), [&](int frame) { heard += std::to_string(frame); });
  movie->on(MOVIE_ENDED, movie.get(), [&] { heard += 'e'; });
  Loop::step(500ms);
  EXPECT_EQ(heard, "");
  Stage::game().add(movie);
  // At 10 frames a second the two frames change every 100 ms: 1 at 100, then the end and 0 at 200.
  // The 500 ms before don't count, because the movie wasn't on the stage.
  Loop::step(250ms);
  EXPECT_EQ(heard, "1e0");
  movie->on(MOVIE_ENDED, movie.get(), [&] { movie->setLoops(false); });
  Loop::step(1s);
  EXPECT_EQ(heard, "1e01e");
  EXPECT_EQ(movie->currentFrame(), 1);
  movie->setLoops(true);
  Loop::step(10ms);
  EXPECT_EQ(movie->currentFrame(), 0);
}

TEST_F(DisplayTest, AFrameScriptMayJumpBackOrExchangeTheFrames) {
  const auto frames = atlas->textures();
  const auto movie = Stage::game().add(make<Movie>(frames, 10.f));
  std::string heard;
  const auto jumping = movie->on(MOVIE_FRAME, movie.get(), [&](int frame) {
    heard += std::to_string(frame);
    if (frame == 2) movie->setCurrentFrame(1);
  });
  Loop::step(350ms);
  // After the jump frame 1 is told again, but the rest of this one long step doesn't start another
  // round.
  EXPECT_EQ(heard, "121");
  jumping->over = true;
  movie->on(MOVIE_FRAME, movie.get(), [&] { movie->setFrames({frames[0]}); });
  Loop::step(250ms);
  EXPECT_EQ(movie->frameCount(), 1);
  // A single frame still reaches its end. Taking away all frames at that moment must leave the
  // movie without a texture, not reading a frame that is gone.
  movie->on(MOVIE_ENDED, movie.get(), [&] { movie->setFrames({}); });
  Loop::step(250ms);
  EXPECT_EQ(movie->texture(), nullptr);
}

TEST_F(DisplayTest, TweensTakeOverAndAStoppedOneNeverEnds) {
  const auto box = make<ColorBox>(10.f, 10.f, Color{});
  std::string ends;
  tween(*box, {.x = 100, .alpha = 0}, 100ms, {.done = [&] { ends += 'a'; }});
  Loop::step(50ms);
  // Half the time covers three quarters of the way, as the default ease starts fast. The next
  // tween takes over x alone, from 75. The first still finishes alpha and tells its end.
  EXPECT_EQ(box->x(), 75);
  tween(*box, {.x = 0}, 100ms, {.ease = Ease::linear, .done = [&] { ends += 'b'; }});
  Loop::step(50ms);
  EXPECT_EQ(box->alpha(), 0);
  EXPECT_NEAR(box->x(), 37.5, 0.1);
  stopTweens(*box);
  Loop::step(1s);
  EXPECT_EQ(ends, "a");
  EXPECT_NEAR(box->x(), 37.5, 0.1);
  tween(*box, {.x = 5}, 0ms, {.done = [&] { ends += 'c'; }});
  EXPECT_EQ(box->x(), 5);
  EXPECT_EQ(ends, "a");  // never inside the call that starts it
  Loop::step();
  EXPECT_EQ(ends, "ac");
  for (const auto ease : {Ease::linear, Ease::out, Ease::in, Ease::backIn, Ease::backOut,
                          Ease::backInOut, Ease::circularIn, Ease::bounceInOut}) {
    EXPECT_NEAR(ease(0), 0, 1e-9);
    EXPECT_NEAR(ease(1), 1, 1e-9);
  }
}

// The coroutine keeps only references, so the node and the story must outlive its run.
Sequence fade(Node& node, std::string& story) {
  co_await tweened(node, {.alpha = 0}, 100ms);
  story += "gone";
}

TEST_F(DisplayTest, ASequenceWaitsForItsTween) {
  const auto box = make<ColorBox>(10.f, 10.f, Color{});
  std::string story;
  start(box->scope(), fade(*box, story));
  Loop::step(99ms);
  EXPECT_EQ(story, "");
  Loop::step(2ms);
  EXPECT_EQ(story, "gone");
}

TEST_F(DisplayTest, PlacesSizesAndOrderFollowTheRules) {
  const auto parent = Stage::game().add(make<Container>(), {10, 20});
  const auto box = parent->add(make<ColorBox>(40.f, 20.f, Color{}));
  box->setScaleX(-1);
  // The left edge is at 10, and mirroring turns the box about it, so it reaches from -30 to 10.
  EXPECT_EQ(box->bounds(nullptr), (Rect{-30, 20, 40, 20}));
  box->setScaleX(2);
  // Width is measured after scaling. A negative one mirrors the box, which is why -40 gives the
  // same bounds as a scale of -1 did.
  box->setWidth(60);
  EXPECT_EQ(box->width(), 60);
  box->setWidth(-40);
  EXPECT_EQ(box->bounds(nullptr), (Rect{-30, 20, 40, 20}));
  box->setScaleX(1);
  box->setWidth(40);
  box->setPivot({20, 10});
  box->setPosition({20, 10});
  box->setRotation(std::acos(-1.f) / 2);
  // A quarter turn about the box's middle, at 30, 30 on the stage, makes it 20 wide and 40 high,
  // so it begins at x 20.
  EXPECT_NEAR(box->bounds(nullptr).x, 20, 0.01);
  EXPECT_NEAR(box->width(), 20, 0.01);

  int entries = 0;
  const auto other = make<ColorBox>(1.f, 1.f, Color{});
  other->on(ADDED_TO_STAGE, other.get(), [&] { ++entries; });
  other->on(REMOVED_FROM_STAGE, other.get(), [&] { ++entries; });
  parent->add(other);
  // Moving a child within its parent is not a new entry, so the listener isn't called again.
  parent->insert(other, 0);
  EXPECT_EQ(parent->indexOf(other.get()), 0);
  EXPECT_EQ(entries, 1);
  parent->insertOver(other, *box);
  EXPECT_EQ(parent->indexOf(other.get()), 1);
  // The parent is emptied while the stage is still telling its nodes that they leave. Each must
  // still be told only once.
  other->on(REMOVED_FROM_STAGE, other.get(), [&] { parent->removeAll(); });
  Stage::game().removeAll();
  EXPECT_EQ(entries, 2);
}

}  // namespace
