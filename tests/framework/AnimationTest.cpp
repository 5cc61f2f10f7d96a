/*
 * Checks the two animation players, one that shows whole pictures from an atlas and one that
 * places parts by frames. The tests put a player on the shared stage, move the loop by hand and
 * compare what the callbacks wrote into heard, or which children are shown. The last test works on
 * the data alone and checks writing, reading and the splitting of a matrix.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <numbers>

#include "framework/animation/FrameMoviePlayer.h"
#include "framework/animation/PartAnimationPlayer.h"
#include "platform/core/Loop.h"
#include "platform/data/Xml.h"
#include "platform/display/Stage.h"

namespace {

struct AnimationTest : testing::Test {
  // One white sheet of 8 x 8 serves all names; only the names and their number matter, two for
  // idle and four for attack.
  Ptr<Atlas> atlas = make<Atlas>(make<Sheet>(Bitmap{8, 8, std::vector<std::uint32_t>(64, ~0u)}));
  std::string heard;

  void SetUp() override {
    for (const char* name :
         {"L_Idle1", "L_Idle2", "L_Attack1", "L_Attack2", "L_Attack3", "L_Attack4"}) {
      atlas->add(name, {0, 0, 4, 4});
    }
  }
  // The stage outlives a test, so a player left there would go on into the next one.
  void TearDown() override { Stage::game().removeAll(); }

  FrameMoviePlayer::Textures textures() const {
    return [this](const std::string& prefix) { return atlas->textures(prefix); };
  }
  std::function<void(double)> progress() {
    // Written in thousandths and cut off: 1/8 gives 125 and 2/3 gives 666.
    return [this](double part) { heard += std::to_string(static_cast<int>(part * 1000)) + " "; };
  }
  std::function<void()> end() {
    return [this] { heard += "end "; };
  }
  static void frames(int count) {
    // Slightly more than the 100 ms of a picture at frameRate 10, so each step moves on by exactly
    // one.
    for (int i = 0; i < count; ++i) Loop::step(101ms);
  }
};

TEST_F(AnimationTest, AMoviePlaysItsPassesAndKeepsItsPlaceWhileAnotherIsShown) {
  const auto player = Stage::game().add(make<FrameMoviePlayer>(
      textures(),
      *Xml::read("<AnimationQuene><Animations>"
                 "<Animation name='L_Idle' frameRate='10' pivotX='2' pivotY='3'/>"
                 "<Animation name='L_Attack' frameRate='10'/>"
                 "<Animation name='R_Idle' frameRate='10'/></Animations></AnimationQuene>")));
  const auto attack = player->playAnimation("L_Attack", 2, true, end(), progress());
  attack->addFrameScript(2, [this] { heard += "hit "; });
  frames(12);
  // Progress is the frame divided by four times the passes left: 1/8, 2/8, 3/8 with two left, then
  // 0, 1/4, 2/4, 3/4 with one. The script of frame 2 comes after that frame's progress. The end
  // takes the eighth step, and the other four change nothing.
  EXPECT_EQ(heard, "125 250 hit 375 0 250 500 hit 750 end ");
  EXPECT_EQ(attack->currentFrame(), 3);

  const auto idle = player->playAnimation("L_Idle");
  EXPECT_EQ(idle->pivot(), (Point{2, 3}));
  // The attack has left the stage, as only the current movie is a child.
  EXPECT_EQ(player->children().size(), 1u);
  frames(1);
  EXPECT_EQ(idle->currentFrame(), 1);
  player->playAnimation("L_Attack");
  player->playAnimation("L_Idle");
  // Going to the attack and back leaves idle at frame 1 instead of starting it again.
  EXPECT_EQ(idle->currentFrame(), 1);
  player->setPaused(true);
  frames(1);
  EXPECT_EQ(idle->currentFrame(), 1);
  EXPECT_FALSE(player->playAnimation("R_Idle"));  // it has no pictures
  EXPECT_FALSE(player->playAnimation("Dance"));

  heard.clear();
  // Zero passes mean no last one. The script added above still runs, so nine steps of four frames
  // give a hit at 2 and 6 and an end at 4 and 8.
  player->playAnimation("L_Attack", 0, true, end());
  frames(9);
  EXPECT_EQ(heard, "hit end hit end ");  // for ever, and told each time
}

// Odd on purpose: a second animation "L" and a second part "a", a frame with index 9 in an
// animation of three, a gap, a rate of 0 and a part "x" that isn't defined.
constexpr auto PARTS = R"(<AnimationQuene id='fire' partMode='1'><Animations>
  <Animation name='L' frameCount='3' frameRate='10'>
    <Frame index='0'><Part id='a' x='5' skewX='0.5' skewY='0.5'/><Part id='b'/></Frame>
    <Frame index='1'><Part id='b' alpha='0.5'/></Frame>
    <Frame index='2'><Part id='b'/><Part id='a' x='7'/></Frame>
    <Frame index='9'/>
  </Animation>
  <Animation name='L' frameCount='1' frameRate='10'><Frame index='0'/></Animation>
  <Animation name='gap' frameCount='2' frameRate='10'><Frame index='0'/><Frame index='7'/></Animation>
  <Animation name='still' frameCount='1' frameRate='0'><Frame index='0'/></Animation>
  <Animation name='strange' frameCount='1' frameRate='9'><Frame index='0'><Part id='x'/></Frame></Animation>
  </Animations><Parts>
  <Part id='a' textureName='L_Idle1' type='image' pivotX='2' pivotY='2'/>
  <Part id='b' textureName='L_Attack' type='movie' frameRate='20'/>
  <Part id='a' textureName='L_Idle2' type='image'/>
  </Parts></AnimationQuene>)";

TEST_F(AnimationTest, PartsArePlacedStackedAndReused) {
  const auto player = Stage::game().add(make<PartAnimationPlayer>(atlas, *Xml::read(PARTS)));
  EXPECT_EQ(player->totalFrames(), -1);
  // In turn: frame 1 is lacking, the rate is 0, the part is unknown, the name is unknown.
  for (const char* bad : {"gap", "still", "strange", "none"}) {
    EXPECT_FALSE(player->playAnimation(bad)) << bad;
  }
  player->playAnimation("L", 1, false, end(), progress());
  const auto a = player->getPart("a"), b = player->getPartByName("L_Attack");
  // The order of the parts within a frame is their order on the stage, from the back to the front.
  // It changes to b, a in frame 2.
  EXPECT_EQ(player->children(), (std::vector<Ptr<Node>>{a, b}));
  EXPECT_EQ(a->x(), 5);
  EXPECT_EQ(a->name(), "L_Idle1");  // the first of two
  Loop::step(5s);                   // a stutter skips nothing
  EXPECT_EQ(player->currentFrame(), 0);
  for (int i = 0; i < 3; ++i) Loop::step(33ms);
  // Frame 1 doesn't name "a", so that part is taken off while "b" stays.
  EXPECT_EQ(player->children(), std::vector<Ptr<Node>>{b});
  EXPECT_EQ(b->alpha(), 0.5f);
  // Far more than the last two frames need; the final frame remains on the stage after the end.
  for (int i = 0; i < 20; ++i) Loop::step(33ms);
  EXPECT_EQ(player->children(), (std::vector<Ptr<Node>>{b, a}));
  EXPECT_EQ(heard, "0 333 666 end ");
}

TEST_F(AnimationTest, AnotherPictureTakesAPartsPlace) {
  const auto player = Stage::game().add(make<PartAnimationPlayer>(atlas, *Xml::read(PARTS)));
  player->playAnimation("L");
  const auto b = player->getPart("b"), former = player->getPart("a");
  const Ptr<Node> other = make<ColorBox>(4.f, 4.f, Color{});
  player->exchangePart("a", other);
  // The new node takes the old one's index as well as its position, so it still lies behind "b".
  EXPECT_EQ(player->children(), (std::vector<Ptr<Node>>{other, b}));
  EXPECT_EQ(other->x(), 5);
  EXPECT_FALSE(former->parent());
}

TEST_F(AnimationTest, WhoHearsHowFarItIsMayStartAnotherPlay) {
  const auto movies = Stage::game().add(
      make<FrameMoviePlayer>(textures(), std::vector<std::string>{"L_Idle", "L_Attack"}, "L_Idle"));
  const auto parts = Stage::game().add(make<PartAnimationPlayer>(atlas, *Xml::read(PARTS)));
  EXPECT_EQ(movies->currentAnimation(), "L_Idle");
  // Each callback has its own copy of this text, too long to be kept inside the string object. If
  // the new play destroyed the callback while it still ran, reading the name afterwards would
  // touch freed memory.
  const std::string name = "a name too long to lie within the function";
  movies->playAnimation("L_Attack", 1, true, nullptr, [&, name](double) {
    // This play has no callback, so the name is heard once.
    movies->playAnimation("L_Attack", 1);
    heard += name;
  });
  frames(1);
  EXPECT_EQ(std::exchange(heard, {}), name);
  parts->playAnimation("L", 1, false, nullptr, [&, name](double) {
    parts->playAnimation("L", 1);
    heard += name;
  });
  // No step is needed here: the parts player tells the progress of its first frame within
  // playAnimation().
  EXPECT_EQ(heard, name);
}

TEST_F(AnimationTest, WhatIsWrittenReadsBackTheSame) {
  const PartAnimationQuene quene(*Xml::read(PARTS));
  const Xml written = quene.toXML();
  // Compares two writings, not the source, because the source may order or round things
  // differently.
  EXPECT_EQ(PartAnimationQuene(written).toXML().markup(), written.markup());
  EXPECT_NE(written.markup().find("<Part id=\"a\" x=\"7.00\""), std::string::npos);

  // A turn of 30 degrees. Both skews come out as the same angle in radians, 0.5236, while rotation
  // is in degrees and has the opposite sign; the scale stays 1.
  const float turn = std::numbers::pi_v<float> / 6;
  const auto node = PartFrameNode::fromNative(
      "a", 1, {{std::cos(turn), std::sin(turn)}, {-std::sin(turn), std::cos(turn)}, {3, 4}});
  EXPECT_NEAR(node.skewX, 0.5236, 1e-3);
  EXPECT_NEAR(node.skewY, 0.5236, 1e-3);
  EXPECT_NEAR(node.rotation, -30, 1e-3);
  EXPECT_NEAR(node.scaleY, 1, 1e-5);
  EXPECT_EQ(node.x, 3);
}

}  // namespace
