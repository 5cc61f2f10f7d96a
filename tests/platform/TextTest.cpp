/*
 * Checks the path of a text from markup to the screen: readMarkup() turns tags into plain text
 * with spans, Typesetter::arrange() lays out its letters in lines, and a Label puts the result on
 * the stage. Several tests use arrange() directly, without a stage; those that need touches or
 * drawing place labels with TextTest::show(). Broken markup, odd characters and huge inputs must
 * give a usable result in bounded time instead of an error.
 */
#include <gtest/gtest.h>

#include <ctime>

#include "platform/device/DeviceWindow.h"
#include "platform/display/Picture.h"
#include "platform/display/Stage.h"
#include "platform/text/Label.h"

namespace {

struct TextTest : testing::Test {
  // The stage is shared by all tests, so labels left on it would take the touches of the next one.
  void TearDown() override { Stage::game().removeAll(); }

  static Ptr<Label> show(const std::string& text, TextFormat format, Point at) {
    auto label = make<Label>(std::move(format));
    label->setText(text);
    return Stage::game().add(label, at);
  }
};

TEST_F(TextTest, MarkupIsReadWhateverStateItIsIn) {
  // Tags are dropped even if unknown, unclosed or closed without a start. A < that begins no tag
  // stays as it is, and so does an entity that isn't known.
  const std::pair<std::string_view, std::string_view> cases[] = {
      {"plain", "plain"},
      {"<font color='#ff0000'>red</font>", "red"},
      {"<font color=\"#FF0000\" size='30' >red</font >!", "red!"},
      {"3 < 4 > 2", "3 < 4 > 2"},
      {"I <3 you", "I <3 you"},
      {"<b>never <u>closed", "never closed"},
      {"a<br>b<br/>c", "a\nb\nc"},
      {"<blink>x</blink>", "x"},
      {"</b>late", "late"},
      {"&lt;b&gt; &amp; &#39;&#x41;&quot; &unknown;", "<b> & 'A\" &unknown;"},
      {"<", "<"},
      {"&", "&"},
  };
  for (const auto& [source, text] : cases) EXPECT_EQ(readMarkup(source).text, text) << source;

  const RichText nested =
      readMarkup("<font color='#ff0000'>a<font color='#0000ff'>b</font></font>");
  // The inner colour gets a span of its own and doesn't run into the outer one.
  ASSERT_EQ(nested.spans.size(), 2u);
  EXPECT_EQ(nested.spans[1].color, rgb(0x0000ff));
  EXPECT_EQ(readMarkup(escapeMarkup("<b>\"&'")).text, "<b>\"&'");
}

TEST_F(TextTest, ALabelHasItsSizeAtOnceAndWrapsOnlyWhenItMust) {
  auto label = make<Label>();
  label->setText("出征");
  const float width = label->width(), height = label->height();
  // Two characters at the default size of 20 each, measured without a stage or a step of the
  // window.
  EXPECT_NEAR(width, 40, 1);
  label->setText("Wei attacks Luoyang tonight with ten thousand riders");
  EXPECT_GT(label->width(), 3 * width);
  EXPECT_EQ(label->height(), height);  // all languages stand on the same line
  label->setWrap(200);
  EXPECT_LE(label->width(), 200);
  EXPECT_EQ(label->height(), height * static_cast<float>(label->lines().size()));
  label->setText("a\rb\r\nc\nd");
  // "\r\n" is one break, not two, so the three kinds of break make four lines.
  EXPECT_EQ(label->lines().size(), 4u);
}

TEST_F(TextTest, AZeroIsNoLetter) {
  const auto sizeOf = [](const char* text) {
    const TextLayout layout = Typesetter::arrange({text, {}}, {.font = "Arial", .size = 100}, 0);
    return Point{layout.width, layout.height};
  };
  // A letter O in the place of the zero would be as wide as "O"; a real zero in Arial is clearly
  // narrower.
  EXPECT_LT(sizeOf("0").x, 0.85f * sizeOf("O").x);
  // Digits share one width, so a running clock keeps its size.
  EXPECT_EQ(sizeOf("11:11").x, sizeOf("00:00").x) << "a countdown trembles";
  EXPECT_NEAR(sizeOf("Lv.1").y, sizeOf("Level").y, 0.1f) << "columns drift apart";
}

TEST_F(TextTest, NeitherLongWordsNorTagsWithoutEndHoldTheGameUp) {
  // Time spent by the processor isn't lengthened by other programs running at the same time.
  const std::clock_t begin = std::clock();  // the processor's time
  // At a width of 40 nearly every letter needs a line break, though the word offers no place for
  // one.
  const TextLayout word = Typesetter::arrange({std::string(20000, 'm'), {}}, {}, 40);
  EXPECT_GE(word.letters.size(), 20000u);  // and hyphens
  std::string tags;
  // Each round opens a <u> that never ends and closes a <b> that was never opened. Were each to
  // leave a span of its own, there would be 16,000.
  for (int i = 0; i < 16000; ++i) tags += "<u>a</b>";
  EXPECT_LT(readMarkup(tags).spans.size(), 100u);
  // Integer division counts full seconds, so anything under five passes.
  EXPECT_LT((std::clock() - begin) / CLOCKS_PER_SEC, 5);  // it was far more than that
}

TEST_F(TextTest, NoSignEndsTheGameAndWhatCannotBeSeenTakesNoRoom) {
  for (const char* sign :
       {"\u00ad", "\u200b", "\v", "\f", "\u0085", "|", "–", "\u2027", "\U0001f3fb"}) {
    const std::string text = std::string("城") + sign + "中a粮草必尽";
    for (const bool keepsClauses : {false, true}) {
      // A width of 3 is less than a single character needs, so the layout has to put it on a line
      // anyway and go on.
      for (const float width : {3.f, 10.f, 30.f}) {
        const TextLayout layout =
            Typesetter::arrange({text, {}}, {.keepsClauses = keepsClauses}, width);
        // 城中a粮草必尽 has seven letters, none of which may get lost, whatever the sign between them
        // does.
        EXPECT_GE(layout.letters.size(), 7u) << text;
      }
    }
  }
  const auto label = make<Label>();
  const auto widthOf = [&](const char* text) {
    label->setText(text);
    return label->width();
  };
  EXPECT_EQ(widthOf("粮\u00ad草\u200b必\ufeff尽"), widthOf("粮草必尽"));
  // "\v" breaks the line, and a label is as wide as its longest line, here two characters either
  // way.
  EXPECT_EQ(widthOf("粮草\v必尽"), widthOf("粮草"));
}

TEST_F(TextTest, ATappedLinkTellsWhatItPointsAt) {
  auto label = show("go to <a href='event:jump|7'>Luoyang</a> now", {}, {100, 100});
  label->setMarkup(true);
  std::string heard;
  label->on(LINK, label.get(), [&](const std::string& target) { heard = target; });
  // Ten units into the label lies "go", which is no link; seventy units in lies "Luoyang". The
  // handler gets the target without its "event:".
  Stage::touches().press({110, 110});
  Stage::touches().release({110, 110});
  EXPECT_EQ(heard, "");
  Stage::touches().press({170, 110});
  Stage::touches().release({170, 110});
  EXPECT_EQ(heard, "jump|7");
}

TEST_F(TextTest, EveryLanguageIsDrawn) {
  Stage::game().add(make<ColorBox>(960.f, 640.f, rgb(0x4a2a1e)));
  const char* const texts[] = {"率 12,000 兵马攻打洛阳？",
                               "率 12,000 兵馬攻打洛陽？",
                               "12,000의 병력으로 낙양을 공격합니까?",
                               "兵12,000で洛陽を攻めますか？",
                               "Dẫn 12.000 quân đánh Lạc Dương?",
                               "นำทัพ 12,000 บุกลั่วหยางหรือไม่?",
                               "March on Luoyang with 12,000 troops?"};
  int missing = 0;
  Scope scope;
  // Counts each character that no font could supply, with the scope ending the subscription along
  // with the test.
  Fonts::missing().add(scope, [&](const std::string&, char32_t) { ++missing; });
  float y = 20;
  for (const char* text : texts) {
    show(text, {.size = 22, .color = rgb(0xf0e1b6)}, {20, y});
    // The second column shows the same text in a named font with an outline, so both the default
    // and a chosen font have to cope with every language.
    show(text,
         {.font = "LXGW WenKai",
          .size = 26,
          .color = rgb(0xffe377),
          .edge = TextEdge{Coat::Outline, 2, rgb(0x1a0c06)}},
         {480, y});
    y += 50;
  }
  show(
      "<font color='#73ae46'>Green</font> <b>bold</b> <u>underlined</u> <font "
      "size='36'>large</font>",
      {.size = 22}, {20, y})
      ->setMarkup(true);
  show("Glowing 光", {.size = 40, .edge = TextEdge{Coat::Glow, 6, rgb(0xff7e00)}}, {480, y});
  // Draws one frame with all the labels, so that characters missing only when drawn are counted
  // too.
  DeviceWindow::step();
  EXPECT_EQ(missing, 0);
}

}  // namespace
