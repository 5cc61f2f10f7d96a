/*
 * Drives TextInput the way a player does, through simulated keys, typed or composed text and
 * touches on the stage, and checks text, selection, focus and events. Keyboard sends its input to
 * the field with the focus, so a test first touches or focuses one. Keyboard and Stage are global:
 * TearDown empties the stage, and tests that replace functions of Keyboard::device() put the old
 * ones back. Where the result depends on layout or drawing, DeviceWindow::step() runs before it is
 * read.
 */
#include <gtest/gtest.h>

#include "platform/device/DeviceWindow.h"
#include "platform/display/Stage.h"
#include "platform/text/TextInput.h"

namespace {

struct TextInputTest : testing::Test {
  void SetUp() override {
    // At (100, 100) and 200 wide, so a touch at (110, 110) hits the field and one at (500, 500)
    // misses it.
    field = Stage::game().add(make<TextInput>(), {100, 100});
    field->setFormat({.size = 20, .color = rgb(0xf0e1b6)});
    field->setWidth(200);
  }
  void TearDown() override { Stage::game().removeAll(); }

  void press(Key key, bool shift = false) { Keyboard::press({0, key, shift, false, 0}); }
  // Key::Other with control held; the letter alone says which shortcut is meant.
  void shortcut(char letter) { Keyboard::press({0, Key::Other, false, true, letter}); }

  Ptr<TextInput> field;
};

TEST_F(TextInputTest, APlayerTypesSelectsAndCorrects) {
  Keyboard::type("nobody listens");
  EXPECT_EQ(field->text(), "");
  Stage::touches().press({110, 110});
  Stage::touches().release({110, 110});
  Keyboard::type("曹操c");
  press(Key::Backspace);
  EXPECT_EQ(field->text(), "曹操");
  // Moves from 2 to 1, between the two characters, so the next one lands in the middle.
  press(Key::Left);
  Keyboard::type("孟");
  EXPECT_EQ(field->text(), "曹孟操");
  press(Key::Home);
  // Shift extends the selection over the first character, and typing then replaces it.
  press(Key::Right, true);
  Keyboard::type("刘");
  EXPECT_EQ(field->text(), "刘孟操");
  shortcut('a');
  press(Key::Delete);
  EXPECT_EQ(field->text(), "");
  Stage::touches().press({500, 500});
  // The press alone takes the focus away, before the release.
  EXPECT_FALSE(field->hasFocus());
  Stage::touches().release({500, 500});
}

TEST_F(TextInputTest, ALineIsBegunUntilItIsSentOrGivenUp) {
  const auto touch = [](Point at) {
    Stage::touches().press(at);
    Stage::touches().release(at);
  };
  const auto type = [&] {
    touch({110, 110});
    Keyboard::type("Tonight");
  };
  // The cases are steps of one story and can't be reordered, as each starts from the state the
  // last one left. Focus alone isn't writing, but a touch is. Typed text counts as writing even
  // after the field is left, until Enter or code ends it. Enter keeps the text, so Backspace can
  // begin the line anew.
  const struct {
    const char* state;
    std::function<void()> act;
    bool isWriting;
  } cases[] = {{"it opens with its form", [&] { field->focus(); }, false},
               {"touched, nothing typed yet",
                [&] {
                  touch({110, 110});
                },
                true},
               {"given up",
                [&] {
                  touch({500, 500});
                },
                false},
               {"typed", type, true},
               {"left for another field",
                [&] {
                  touch({500, 500});
                },
                true},
               {"sent by a button", [&] { field->setText(""); }, false},
               {"typed again", type, true},
               {"sent by Enter", [&] { press(Key::Enter); }, false},
               {"corrected", [&] { press(Key::Backspace); }, true},
               {"its window closes", [&] { field->removeFromParent(); }, false}};
  for (const auto& [state, act, isWriting] : cases) {
    act();
    EXPECT_EQ(Keyboard::isWriting(), isWriting) << state;
  }
}

TEST_F(TextInputTest, TheCursorGoesWhereTheKeysOfADesktopLeadIt) {
  const auto letter = Stage::game().add(make<TextInput>(TextInput::Lines::Several), {100, 200});
  letter->setSize(300, 200);
  letter->focus();
  Keyboard::type("one\ntwo\nthree");
  // Positions in "one\ntwo\nthree": the lines start at 0, 4 and 8, and the text ends at 13. From
  // 5, End goes to 7, just before the line break, and Home to 4; with control they go to 13 and 0.
  const auto cursor = [&](Key key, bool control = false) {
    Keyboard::press({0, key, false, control, 0});
    return letter->selectionTo();
  };
  letter->select(5, 5);
  EXPECT_EQ(cursor(Key::End), 7u);
  EXPECT_EQ(cursor(Key::Home), 4u);
  EXPECT_EQ(cursor(Key::End, true), 13u);
  EXPECT_EQ(cursor(Key::Home, true), 0u);
  letter->select(2, 6);
  // With a selection, an arrow only collapses it to the side it points at: 2 or 6, not 1 or 7.
  EXPECT_EQ(cursor(Key::Left), 2u);
  letter->select(2, 6);
  EXPECT_EQ(cursor(Key::Right), 6u);
  EXPECT_EQ(letter->selectionFrom(), 6u);

  letter->setText("many words that go on and on in a second line");
  letter->select(0, 0);
  const float first = letter->cursor().y;
  EXPECT_GT(cursor(Key::End), 10u);
  // Where a line wraps, one position is both the end of this line and the start of the next. After
  // End the cursor has to be drawn on the line it was on.
  EXPECT_EQ(letter->cursor().y, first);
}

TEST_F(TextInputTest, TabGoesThroughTheFieldsThatCanBeReached) {
  const auto add = [](float y) { return Stage::game().add(make<TextInput>(), {100, y}); };
  // Only the last can be reached: one is invisible, one not editable, and the one at 250 lies
  // under the box that spans 240 to 280.
  const auto hidden = add(150), fixed = add(200), covered = add(250), last = add(300);
  hidden->setVisible(false);
  fixed->setEditable(false);
  Stage::game().add(make<ColorBox>(300.f, 40.f, rgb(0)), {90, 240});
  field->setText("曹操");
  // Nothing has the focus yet, so Tab starts with the first field. It goes round after the last
  // one, and with shift it goes round the other way.
  press(Key::Tab);
  EXPECT_TRUE(field->hasFocus());
  Keyboard::type("刘备");  // in the place of all that was there
  EXPECT_EQ(field->text(), "刘备");
  press(Key::Tab);
  EXPECT_TRUE(last->hasFocus());
  press(Key::Tab);
  EXPECT_TRUE(field->hasFocus());
  press(Key::Tab, true);
  EXPECT_TRUE(last->hasFocus());
}

TEST_F(TextInputTest, AFrameIsTouchedAsTheFieldAndTheTextStaysInsideIt) {
  const auto frame = make<ColorBox>(10.f, 10.f, rgb(0));
  field->setFrame(frame, {200, 60}, {.left = 30, .right = 10});
  EXPECT_EQ(field->height(), 60);
  EXPECT_EQ(frame->width(), 200);
  // Within the field this is (2, 58): left of the text, which starts at 30, but still on the frame
  // of 200 by 60.
  Stage::touches().press({102, 158});
  Stage::touches().release({102, 158});
  EXPECT_TRUE(field->hasFocus());
  Keyboard::type("a very long sentence that does not fit");
  // The text may reach 200 - 10 = 190, and the cursor keeps a little room before that edge.
  EXPECT_NEAR(field->cursor().x, 188, 2);
  EXPECT_NEAR(field->cursor().y + field->cursor().height / 2, 30, 2);
  press(Key::Home);
  EXPECT_EQ(field->cursor().x, 30);
}

TEST_F(TextInputTest, WhatIsStillComposedStaysWhenTheFocusGoes) {
  field->focus();
  Keyboard::type("曹");
  Keyboard::compose("cao cao");
  Stage::touches().press({500, 500});
  Stage::touches().release({500, 500});
  // The unfinished word is taken over without the space that the input method put between its
  // syllables.
  EXPECT_EQ(field->text(), "曹caocao");
}

TEST_F(TextInputTest, LimitsHoldForTypingButNotForCode) {
  field->setMostCharacters(4);
  field->setAllowed("0-9a-c");
  int told = 0;
  field->on(FULL, field.get(), [&](int most) { told += most; });
  field->focus();
  // Letters that aren't allowed are dropped before counting: "1234" remains, exactly the limit, so
  // FULL isn't raised yet.
  Keyboard::type("1x2y3z4");
  EXPECT_EQ(told, 0);
  // The "a" is allowed but would be the fifth character. FULL passes on the limit, so a sum of 4
  // means that it was raised once.
  Keyboard::type("a5");
  EXPECT_EQ(field->text(), "1234");
  EXPECT_EQ(told, 4);
  field->setText("anything goes");
  EXPECT_EQ(field->text(), "anything goes");
  // A leading ^ turns the set round, so everything but < and > is allowed. A limit of 0 means
  // none.
  field->setAllowed("^<>");
  field->setMostCharacters(0);
  field->setText("");
  Keyboard::type("<b>");
  EXPECT_EQ(field->text(), "b");
}

TEST_F(TextInputTest, EnterIsHeardUnlessItIsTheInputMethods) {
  int entered = 0;
  field->on(ENTERED, field.get(), [&] { ++entered; });
  field->focus();
  Keyboard::type("曹");
  press(Key::Enter);
  EXPECT_EQ(entered, 1);
  Keyboard::compose("cao");
  press(Key::Enter);  // takes the word
  EXPECT_EQ(entered, 1);
  // Typing ends the composition and replaces "cao", so the next Enter belongs to the field again.
  Keyboard::type("操");
  press(Key::Enter);
  EXPECT_EQ(entered, 2);
  EXPECT_EQ(field->text(), "曹操");
}

TEST_F(TextInputTest, ATextWrittenByTheChangeHandlerRaisesNoSecondChange) {
  int changes = 0;
  // Calls setText from within CHANGED; if that raised CHANGED again, the handler would never come
  // to an end.
  field->on(CHANGED, field.get(), [&] {
    ++changes;
    field->setText(field->text() + "!");
  });
  field->focus();
  Keyboard::type("a");
  EXPECT_EQ(field->text(), "a!");
  EXPECT_EQ(changes, 1);
  Keyboard::compose("ni");
  EXPECT_EQ(changes, 1);
  Keyboard::type("你");
  // The cursor had stayed at 1, behind the "a", so the new character lands before the "!" and the
  // handler adds another one.
  EXPECT_EQ(field->text(), "a你!!");
}

TEST_F(TextInputTest, ATextWrittenByTheChangeHandlerNeverSplitsACharacter) {
  field->on(CHANGED, field.get(), [&] { field->setText("曹操"); });
  field->focus();
  Keyboard::type("a");
  // Positions count characters, not bytes: 1 is behind 曹, which takes three bytes in UTF-8. Typing
  // there moves the cursor to 2, which is still valid after the handler has put the old text back.
  EXPECT_EQ(field->selectionTo(), 1u);
  Keyboard::type("孟");
  EXPECT_EQ(field->text(), "曹操");
  EXPECT_EQ(field->selectionTo(), 2u);
}

TEST_F(TextInputTest, AnInputMethodKnowsWhereTheCursorIsAndEscapeLeavesTheField) {
  // Static, so that the lambda below reaches it without a capture.
  static Rect cursor;
  const auto before = Keyboard::device();
  Keyboard::device().showCursor = [](const Rect& place) { cursor = place; };
  field->focus();
  Keyboard::type("曹操");
  DeviceWindow::step();
  // The cursor is told in stage coordinates: the field's 100 plus two characters of 20 each.
  EXPECT_NEAR(cursor.x, 140, 2);
  EXPECT_NEAR(cursor.y, 100, 5);
  Keyboard::compose("meng");
  press(Key::Escape);  // means the input method
  EXPECT_TRUE(field->hasFocus());
  // An empty composition ends it, and from then on Escape is the field's own.
  Keyboard::compose("");
  press(Key::Escape);
  EXPECT_FALSE(field->hasFocus());
  Keyboard::device() = before;
}

TEST_F(TextInputTest, AFieldHearsOfThePhonesKeyboardThatItWanted) {
  static std::string heard;
  heard.clear();
  const auto before = Keyboard::device();
  Keyboard::device().hasSoftKeyboard = true;
  // A null pointer means that no field wants the keyboard any longer.
  Keyboard::device().listen = [](const SoftKeyboard* wanted) {
    heard += !wanted                                              ? "hide "
             : wanted->returnKey == SoftKeyboard::ReturnKey::Next ? "next "
                                                                  : "default ";
  };
  const auto hear = [](const Ptr<TextInput>& one, const std::string& name) {
    const auto add = [&](const Event<>& event, const char* what) {
      // Joins the name and the event by value, as both parameters are gone when the event comes.
      one->on(event, one.get(), [said = name + what] { heard += said; });
    };
    add(SOFT_KEYBOARD_ACTIVATING, " comes ");
    add(SOFT_KEYBOARD_ACTIVATE, " is there ");
    add(SOFT_KEYBOARD_DEACTIVATE, " has gone ");
  };
  const auto other = Stage::game().add(make<TextInput>(), {100, 200});
  field->setSoftKeyboard({.returnKey = SoftKeyboard::ReturnKey::Next});
  hear(field, "1");
  hear(other, "2");
  field->focus();
  // Plays the phone's report that its keyboard is up or down. The field hears "comes" before the
  // device is asked, but "is there" only after such a report.
  Keyboard::setSoftKeyboard(false);
  EXPECT_EQ(std::exchange(heard, {}), "1 comes next ");
  Keyboard::setSoftKeyboard(true);
  // The same report twice raises the event once.
  Keyboard::setSoftKeyboard(true);
  EXPECT_EQ(std::exchange(heard, {}), "1 is there ");
  other->focus();  // the keyboard stays
  Keyboard::setSoftKeyboard(true);
  // While the keyboard is up, the new field is announced before the old one is dismissed, and the
  // device is never told to hide in between.
  EXPECT_EQ(std::exchange(heard, {}), "2 comes default 1 has gone 2 is there ");
  Stage::game().removeAll();
  Keyboard::setSoftKeyboard(false);
  // Removing the focused field withdraws the wish at once; "has gone" still waits for the phone's
  // report.
  EXPECT_EQ(heard, "hide 2 has gone ");
  Keyboard::device() = before;
}

TEST_F(TextInputTest, ALongTextKeepsItsCursorInSightAndAPasswordIsNotReadable) {
  field->focus();
  Keyboard::type("a very long sentence that does not fit into two hundred");
  DeviceWindow::step();
  const Rect label = field->label().bounds(nullptr);
  // The text is shifted left until its end lies inside the field's right edge, 100 + 200 = 300,
  // with about 2 left for the cursor.
  EXPECT_NEAR(label.right(), 298, 2);
  field->setPassword(true);
  shortcut('a');
  shortcut('c');
  // Select all and copy must leave nothing of the password on the clipboard.
  EXPECT_EQ(Keyboard::device().paste(), "");
  DeviceWindow::step();
  // The bullet takes three bytes in UTF-8, hence a substring of three for one sign.
  EXPECT_EQ(field->label().text().substr(0, 3), "•");
}

TEST_F(TextInputTest, TheCursorFollowsWhoWritesToTheLeft) {
  field->focus();
  Keyboard::type("ab");
  const auto place = [&] {
    DeviceWindow::step();
    return field->cursor().x;
  };
  const float before = place();
  Keyboard::type("שלום");
  // Four Hebrew letters later the cursor has hardly moved, since it stands at the left end of what
  // is written from right to left. A Latin letter then takes it behind the whole word.
  EXPECT_NEAR(place(), before, 1);  // new letters push the others to the right
  Keyboard::type("c");
  EXPECT_GT(place(), before + 20);
}

}  // namespace
