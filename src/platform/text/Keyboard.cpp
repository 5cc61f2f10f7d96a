#include "platform/text/Keyboard.h"

#include "platform/core/Report.h"
#include "platform/display/Stage.h"
#include "platform/text/TextInput.h"

namespace {
std::weak_ptr<Owner> focused, softly;  // the second one has the soft keyboard

void tell(const Ptr<Owner>& field, const Event<>& event) {
  guarded([&] { static_cast<TextInput&>(*field).raise(event); });
}

// Whoever builds a form adds its fields in the order in which they are read.
void collectFields(const Container& where, std::vector<TextInput*>& fields) {
  for (const auto& child : where.children()) {
    if (!child->visible()) continue;
    if (auto* field = dynamic_cast<TextInput*>(child.get())) {
      if (field->canBeReached()) fields.push_back(field);
    } else if (const auto* container = dynamic_cast<const Container*>(child.get())) {
      collectFields(*container, fields);
    }
  }
}

bool holdsBegunLine(const Container& where) {
  return std::ranges::any_of(where.children(), [](const auto& child) {
    if (!child->visible()) return false;
    if (const auto* field = dynamic_cast<const TextInput*>(child.get())) return field->isBegun();
    const auto* container = dynamic_cast<const Container*>(child.get());
    return container && holdsBegunLine(*container);
  });
}

}  // namespace

TextInput* Keyboard::focus() { return static_cast<TextInput*>(focused.lock().get()); }

Keyboard::Device& Keyboard::device() {
  static Device device;
  return device;
}

void Keyboard::setFocus(TextInput* field) {
  const auto before = focused.lock();
  if (before.get() == field) return;
  focused = field ? field->weak_from_this() : std::weak_ptr<Owner>();
  if (before) static_cast<TextInput&>(*before).focusChanged(false);
  if (field && focus() == field) field->focusChanged(true);
  if (field && focus() == field && device().hasSoftKeyboard) {
    tell(focused.lock(), SOFT_KEYBOARD_ACTIVATING);
  }
  if (focus() == field) device().listen(field ? &field->softKeyboard() : nullptr);
}

void Keyboard::moveFocus(Way way) {
  std::vector<TextInput*> fields;
  collectFields(Stage::root(), fields);
  if (way == Way::Back) std::ranges::reverse(fields);
  if (fields.empty()) return;
  const auto now = std::ranges::find(fields, focus());
  TextInput& next = **(now == fields.end() || now + 1 == fields.end() ? fields.begin() : now + 1);
  next.focus();
  if (!next.several_) next.selectAll();
}

bool Keyboard::isWriting() { return holdsBegunLine(Stage::root()); }

bool Keyboard::press(const KeyPress& press) {
  const auto field = focused.lock();
  if (!field && press.key == Key::Tab) moveFocus(press.shift ? Way::Back : Way::On);
  if (field) guarded([&] { static_cast<TextInput&>(*field).press(press); });
  return field != nullptr;
}

bool Keyboard::release(const KeyPress& press) {
  const auto field = focused.lock();
  if (field) guarded([&] { static_cast<TextInput&>(*field).raise(KEY_UP, press); });
  return field != nullptr;
}

void Keyboard::type(const std::string& text) {
  if (const auto field = focused.lock()) {
    guarded([&] { static_cast<TextInput&>(*field).type(text); });
  }
}

void Keyboard::compose(const std::string& text) {
  if (const auto field = focused.lock()) static_cast<TextInput&>(*field).compose(text);
}

void Keyboard::setSoftKeyboard(bool isShown) {
  const auto now = isShown ? focused.lock() : nullptr, before = softly.lock();
  if (now == before) return;
  softly = now;
  if (before) tell(before, SOFT_KEYBOARD_DEACTIVATE);
  if (now) tell(now, SOFT_KEYBOARD_ACTIVATE);
}

void Keyboard::touched(const Node* target) {
  const auto field = focused.lock();
  if (!field || (target && target->isInside(static_cast<TextInput&>(*field)))) return;
  setFocus(nullptr);
}
