// Keys and typed text on their way to the field that has the focus.
#pragma once

#include <string>

#include "platform/core/Event.h"
#include "platform/display/Geometry.h"

class Node;
class TextInput;

enum class Key { Other, Enter, Escape, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End };

struct KeyPress {
  int code = 0;  // the device's own number of the key
  Key key = Key::Other;
  bool shift = false, control = false;
  char letter = 0;  // with control: which one
  bool repeated = false;
};

inline constexpr Event<KeyPress> KEY_DOWN{"keyDown"};
inline constexpr Event<KeyPress> KEY_UP{"keyUp"};

// What a phone shows to type on.
struct SoftKeyboard {
  enum class Type { Default, Punctuation, Url, Number, Contact, Email };
  enum class ReturnKey { Default, Done, Go, Next, Search };
  enum class Capitals { None, Words, Sentences, All };
  Type type = Type::Default;
  ReturnKey returnKey = ReturnKey::Default;
  Capitals autoCapitalize = Capitals::None;
  bool autoCorrect = false;
  std::string locale;  // such as "zh_CN"; none: the device's own
};

// The field that it is for hears when it is about to come, has come, and has gone.
inline constexpr Event<> SOFT_KEYBOARD_ACTIVATING{"softKeyboardActivating"};
inline constexpr Event<> SOFT_KEYBOARD_ACTIVATE{"softKeyboardActivate"};
inline constexpr Event<> SOFT_KEYBOARD_DEACTIVATE{"softKeyboardDeactivate"};

class Keyboard {
 public:
  static TextInput* focus();
  static void setFocus(TextInput* field);  // none takes it away
  // To the next field that a press would reach now, or to the one before; round and round.
  enum class Way { On, Back };
  static void moveFocus(Way way);
  // Whether somebody has begun a line, anywhere in sight, that is neither sent nor given up.
  static bool isWriting();

  // For the device, and for scripts that type. False when no field wants it; Tab finds one.
  static bool press(const KeyPress& press);
  static bool release(const KeyPress& press);
  static void type(const std::string& text);
  static void compose(const std::string& text);  // what an input method has not decided yet
  static void touched(const Node* target);       // a press elsewhere takes the focus away
  static void setSoftKeyboard(bool isShown);     // as often as the device likes

  // What the device offers: to listen to what is typed, if it has a soft keyboard on the one that
  // the field wants (none: nobody types), to keep an input method's list of
  // characters beside the cursor, and the clipboard.
  struct Device {
    void (*listen)(const SoftKeyboard* wanted) = [](const SoftKeyboard*) {};
    void (*showCursor)(const Rect& cursor) = [](const Rect&) {};  // on the stage
    std::string (*paste)() = [] { return std::string(); };
    void (*copy)(const std::string& text) = [](const std::string&) {};
    bool hasSoftKeyboard = false;
  };
  static Device& device();
};
