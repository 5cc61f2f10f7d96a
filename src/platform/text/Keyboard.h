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
};

inline constexpr Event<KeyPress> KEY_DOWN{"keyDown"};
inline constexpr Event<KeyPress> KEY_UP{"keyUp"};

class Keyboard {
 public:
  static TextInput* focus();
  static void setFocus(TextInput* field);  // none takes it away

  // For the device, and for scripts that type. False when no field wants it.
  static bool press(const KeyPress& press);
  static bool release(const KeyPress& press);
  static void type(const std::string& text);
  static void compose(const std::string& text);  // what an input method has not decided yet
  static void touched(const Node* target);       // a press elsewhere takes the focus away

  // What the device offers: to show or hide a soft keyboard, to keep an input method's list of
  // characters beside the cursor, and the clipboard.
  struct Device {
    void (*listen)(bool typing) = [](bool) {};
    void (*showCursor)(const Rect& cursor) = [](const Rect&) {};  // on the stage
    std::string (*paste)() = [] { return std::string(); };
    void (*copy)(const std::string& text) = [](const std::string&) {};
  };
  static Device& device();
};
