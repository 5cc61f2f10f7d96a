/*
 * Edits a rich text area through keys, clipboard, touches and direct calls. After the edits the
 * tests compare richText(), the marked-up text the area gives back, with the pictures that stand
 * for codes such as ":)". A picture takes one cursor position on the screen but its whole code in
 * richText(). Touches use stage coordinates, and the area starts at 50, 50.
 */
#include "game/component/RichTextArea.h"

#include <gtest/gtest.h>

#include "platform/data/Xml.h"
#include "platform/device/DeviceWindow.h"
#include "platform/display/Stage.h"
#include "platform/text/TextInput.h"
#include "support/PlainScene.h"

namespace {

struct RichTextAreaTest : PlainScene {
  void SetUp() override {
    PlainScene::SetUp();
    area = scene->add(make<RichTextArea>(Point{300, 100}), {50, 50});
    area->setDefaultTextFormat({.size = 20, .color = rgb(0xffffff)});
    // The second code begins with "<", which richText() writes as "&lt;", so a code made of
    // escaped characters is covered too.
    area->setConfigXML(
        *Xml::read("<icons><icon iconStr=':)' iconUrl='' iconType='jpg'/>"
                   "<icon iconStr='&lt;3' iconUrl='' iconType='jpg'/></icons>"));
  }
  static void press(Key key, bool shift = false) { Keyboard::press({0, key, shift, false, 0}); }
  static void shortcut(char letter) { Keyboard::press({0, Key::Other, false, true, letter}); }
  // Runs a step first so that the last edit has reached the pictures. The result refers to the
  // list of the container itself and not to a copy, so keep a picture or a number from it if it
  // has to outlast the next edit.
  const std::vector<Ptr<Node>>& pictures() const {
    DeviceWindow::step();
    return static_cast<Container&>(*area->inside().children()[1]).children();
  }

  Ptr<RichTextArea> area;
};

TEST_F(RichTextAreaTest, APlayerTypesAroundPicturesAndDeletesThem) {
  area->setRichText("a:)b");
  area->textField().focus();
  area->textField().select(1, 1);
  Keyboard::type("x");  // before it
  EXPECT_EQ(area->richText(), "ax:)b");
  ASSERT_EQ(pictures().size(), 1u);
  const float before = pictures()[0]->x();
  // One press passes the whole picture although its code has two characters.
  press(Key::Right);
  Keyboard::type("y");  // after it
  EXPECT_EQ(area->richText(), "ax:)yb");
  EXPECT_EQ(pictures()[0]->x(), before);
  press(Key::Home);
  Keyboard::type("<");
  EXPECT_EQ(area->richText(), "&lt;ax:)yb");
  EXPECT_GT(pictures()[0]->x(), before);
  Keyboard::type("3");  // makes a code whole
  EXPECT_EQ(area->richText(), "&lt;3ax:)yb");
  ASSERT_EQ(pictures().size(), 2u);
  EXPECT_EQ(pictures()[0]->x(), 0);
  Keyboard::type("!");
  EXPECT_EQ(area->richText(), "&lt;3!ax:)yb");

  press(Key::Backspace);
  // Holds the picture of ":)" to prove that deleting the one before it keeps this node and does
  // not build a new one.
  const auto second = pictures()[1];
  // The first Backspace took the "!", this one takes both characters of the code at once.
  press(Key::Backspace);
  EXPECT_EQ(area->richText(), "ax:)yb");
  ASSERT_EQ(pictures().size(), 1u);
  EXPECT_EQ(pictures()[0], second);
  // The text is "ax:)yb" with the picture at position 2, so 2 to 3 selects exactly the picture.
  area->textField().select(2, 3);
  Keyboard::type("\u3000");  // over it, and looks just like its place
  EXPECT_EQ(area->richText(), "ax\u3000yb");
  EXPECT_TRUE(pictures().empty());
}

TEST_F(RichTextAreaTest, ATextIsInsertedWhereTheCursorOrTheCallerSays) {
  area->setRichText("<font color=\"#ff0000\">ab:)</font>c");
  // Replaces the "b". The unclosed tag is kept as plain characters, and the coloured run is split
  // in two around the text, which does not take its colour.
  area->insertRichText("<b>:)", 1, 2);
  EXPECT_EQ(area->richText(),
            "<font color=\"#ff0000\">a</font>&lt;b&gt;:)<font color=\"#ff0000\">:)</font>c");
  EXPECT_EQ(pictures().size(), 2u);
  EXPECT_TRUE(area->textField().hasFocus());
  // Without positions the text goes to the cursor, which stands behind the last insertion; the
  // typed "?" then follows it.
  area->insertRichText("!");
  Keyboard::type("?");
  EXPECT_EQ(area->richText(),
            "<font color=\"#ff0000\">a</font>&lt;b&gt;:)!?<font color=\"#ff0000\">:)</font>c");
  area->clear();
  EXPECT_EQ(area->richText(), "");
  EXPECT_TRUE(pictures().empty());
}

TEST_F(RichTextAreaTest, PicturesAreCopiedWithTheText) {
  // Static, so that the two callbacks can use it without a capture.
  static std::string clipboard;
  // A copy of the device shared by all text fields, put back at the end of the test.
  const auto device = Keyboard::device();
  Keyboard::device().copy = [](const std::string& text) { clipboard = text; };
  Keyboard::device().paste = [] { return clipboard; };
  area->setRichText("a:)");
  area->textField().focus();
  shortcut('a');
  shortcut('c');
  press(Key::End);
  shortcut('v');
  EXPECT_EQ(area->richText(), "a:)a:)");
  EXPECT_EQ(pictures().size(), 2u);
  // Without icons a pasted code stays text, while the two pictures already there remain.
  area->setConfigXML(*Xml::read("<icons/>"));
  shortcut('v');
  EXPECT_EQ(area->richText(), "a:)a:)a:)");
  EXPECT_EQ(pictures().size(), 2u);
  Keyboard::device() = device;
}

TEST_F(RichTextAreaTest, TheLineThatIsTypedStaysInSight) {
  area->textField();
  DeviceWindow::step();
  Stage::touches().press({200, 140});  // below the text
  Stage::touches().release({200, 140});
  for (int line = 0; line < 20; ++line) {
    Keyboard::type(":)");
    press(Key::Enter);
  }
  EXPECT_EQ(pictures().size(), 20u);
  EXPECT_GT(area->scrollPosition().y, 100);
  // The cursor is on the last line, so the area must be scrolled as far as it goes.
  EXPECT_EQ(area->scrollPosition(), area->scrollLimit());
  Keyboard::press({.key = Key::Home, .control = true});
  DeviceWindow::step();
  EXPECT_EQ(area->scrollPosition().y, 0);
}

TEST_F(RichTextAreaTest, LinksLeadOnWhileATextIsTyped) {
  std::string followed;
  area->on(LINK, area.get(), [&](const std::string& link) { followed += link; });
  area->setRichText("<a href=\"event:go\">here:)</a>");
  area->insertRichText("now ", 0, 0);
  EXPECT_EQ(area->richText(), "now <a href=\"event:go\">here:)</a>");
  DeviceWindow::step();
  // The first touch meets the inserted "now ", the second the link, so "go" may be recorded once
  // only.
  for (const float x : {5.f, 70.f}) {
    Stage::touches().press({50 + x, 60});
    Stage::touches().release({50 + x, 60});
  }
  EXPECT_EQ(followed, "go");
  EXPECT_TRUE(area->textField().hasFocus());
}

}  // namespace
