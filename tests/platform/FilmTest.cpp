/*
 * Plays films on the stage, first with scripted decoders and then with files made by ffmpeg. A
 * Film gets its decoder from the opener given to Film::setOpen, asks it for news as the Loop
 * steps, and raises FILM_OVER, which the fixture counts. The opener is shared state, so it has to
 * be set before a film is played and put back afterwards.
 */
#include "platform/video/Film.h"

#include <gtest/gtest.h>

#include <thread>

#include "platform/core/Loop.h"
#include "platform/device/Plugin.h"
#include "platform/display/Stage.h"
#include "platform/sound/SoundDevice.h"
#include "support/TemporaryFolders.h"

namespace {

struct FilmTest : testing::Test {
  ~FilmTest() override { film->removeFromParent(); }

  // The listener belongs to the film itself, so a film played later doesn't add to the count of an
  // earlier one. The count isn't reset here; whoever plays several films does that.
  void play(const std::string& file) {
    film = make<Film>(file);
    film->on(FILM_OVER, film.get(), [this] { ++over; });
    Stage::root().insert(film, 0);
  }
  Ptr<Film> film;
  int over = 0;
};

// Gives what a test has written down, frame by frame.
struct Script final : FilmDecoder {
  explicit Script(std::vector<News> all) : news(std::move(all)) {}
  News update(Bitmap& picture) override {
    // Once the script is used up there is no more news, which is how the cases let a film fall
    // silent.
    if (next >= news.size()) return News::Nothing;
    if (news[next] == News::Picture) picture = {2, 1, {0xff0000ff, 0xff0000ff}};
    return news[next++];
  }
  void pause(bool) override {}
  void mute() override {}
  std::vector<News> news;
  std::size_t next = 0;
};

}  // namespace

TEST_F(FilmTest, IsOverOnceHoweverItEnds) {
  using News = FilmDecoder::News;
  struct {
    std::vector<News> news;
    // Steps of 10 ms. In the first case three steps bring a picture, nothing and a picture, and
    // the fourth brings the end. Silence is borne for 500 steps, five seconds; after one picture
    // it counts from there, hence 501.
    int framesOfAHundredth;  // until it is over
  } cases[] = {{{News::Picture, News::Nothing, News::Picture, News::Ended}, 4},
               {{News::Failed}, 1},
               {{News::Picture, News::Failed}, 2},
               {{}, 500},  // no picture comes
               {{News::Picture}, 501}};
  for (const auto& c : cases) {
    over = 0;
    // The opener refers to c, which lasts for one pass; the next pass, or the line after the loop,
    // replaces it before another film is played.
    Film::setOpen([&](const std::string&) { return std::make_unique<Script>(c.news); });
    play("film.mp4");
    // Runs one step fewer than the case needs, so that an end that comes too early shows.
    for (int i = 1; i < c.framesOfAHundredth; ++i) Loop::step(10ms);
    EXPECT_EQ(over, 0);
    // More steps than needed, to catch a second report of the same end.
    for (int i = 0; i < 20; ++i) Loop::step(10ms);
    EXPECT_EQ(over, 1);
    film->removeFromParent();
  }
  Film::setOpen([](const std::string&) { return nullptr; });  // the player can't be loaded
  play("film.mp4");
  Loop::step();
  // The last case left the count at 1, so a film without a decoder has added exactly one.
  EXPECT_EQ(over, 2);
  Film::setOpen(nullptr);
}

TEST_F(FilmTest, ShowsARealFileInTheMiddleOfTheScreen) {
  const TemporaryFolders folders;
  const std::string file = Files::in(Folder::Storage, "red.mp4");
  const std::string make =
      "ffmpeg -nostdin -loglevel quiet -y -f lavfi -i color=red:s=96x64:d=0.4 -pix_fmt yuv420p " +
      file;
  if (std::system(make.c_str()) != 0) GTEST_SKIP() << "there is no ffmpeg";
  play(file);
  int red = 0;
  for (int i = 0; i < 500 && over == 0; ++i) {
    // Decoding needs real time, which stepping the Loop alone doesn't give it.
    std::this_thread::sleep_for(10ms);
    Loop::step(10ms);
    Stage::draw();
    const Bitmap picture = Stage::picture();
    const auto middle = picture.at(picture.width / 2, picture.height / 2);
    // The lowest byte is red and the next one green. The limits are loose because compression
    // shifts colours: 0xff0000ff passes with 255 and 0.
    red += (middle & 0xff) > 200 && (middle >> 8 & 0xff) < 60;
  }
  EXPECT_EQ(over, 1);
  EXPECT_GT(red, 0);

  // One from outside could name anything in the place of its pictures, or fill the memory.
  const std::string list = Files::in(Folder::Storage, "list.mp4"),
                    wall = Files::in(Folder::Storage, "wall.mp4");
  Files::write(list, "#EXTM3U\n" + file + "\n");
  ASSERT_EQ(
      std::system(("ffmpeg -nostdin -loglevel quiet -y -f lavfi -i color=red:s=4096x2048:d=0.1 "
                   "-pix_fmt yuv420p " +
                   wall)
                      .c_str()),
      0);
  // The function hands over a bare pointer; the unique_ptr below owns it and deletes the decoder.
  const auto decoder = Plugin::find<FilmDecoder*(const char*)>("films", "openFilm");
  for (const std::string& hostile : {list, wall}) {
    const std::unique_ptr<FilmDecoder> reader(decoder(hostile.c_str()));
    auto news = FilmDecoder::News::Nothing;
    // Stops at the first news of whatever kind, so a picture that comes before the failure fails
    // the check as well.
    for (int i = 0; i < 500 && news == FilmDecoder::News::Nothing; ++i) {
      std::this_thread::sleep_for(10ms);
      Bitmap picture;
      news = reader->update(picture);
    }
    EXPECT_EQ(news, FilmDecoder::News::Failed) << hostile;
  }
}
