// Finds what the player reads, and presses it.
#pragma once

#include "platform/core/Loop.h"
#include "platform/device/DeviceWindow.h"
#include "platform/display/Stage.h"
#include "platform/text/Label.h"

inline Ptr<Label> read(const std::string& words, Container& inside = Stage::root()) {
  const auto& children = inside.children();
  for (auto child = children.rbegin(); child != children.rend(); ++child) {
    if (!(*child)->visible()) continue;
    const auto label = std::dynamic_pointer_cast<Label>(*child);
    if (label && label->text() == words) return label;
    const auto container = std::dynamic_pointer_cast<Container>(*child);
    if (const auto found = container ? read(words, *container) : nullptr) return found;
  }
  return nullptr;
}

// The rows of a list are there from the next frame on.
inline bool appears(const std::string& words) {
  for (int frame = 0; frame < 100 && !read(words); ++frame) DeviceWindow::step();
  return read(words) != nullptr;
}

inline Point middleOf(const Node& node) {
  const Rect area = node.bounds(nullptr);
  return {area.x + area.width / 2, area.y + area.height / 2};
}

inline void tapOn(const Node& node) {
  Stage::touches().press(middleOf(node));
  Loop::step();
  Stage::touches().release(middleOf(node));
  Loop::step();
}
