/*
 * Opens a window directly in a size, then opens it in the usual size and changes to the other, and
 * compares both layouts. A layout holds the bounds of the visible parts by their way through the
 * tree, without labels and without what moves by itself. A part that is in just one of the two
 * isn't compared.
 */
#include "Sizes.h"

#include <cmath>
#include <cstdio>
#include <map>

#include "Steps.h"
#include "Tour.h"
#include "game/common/managers/WindowManager.h"
#include "platform/display/Stage.h"
#include "platform/text/Label.h"

namespace {

// 1600 x 720 is 2.22 times as wide as high, against 1.5 for the usual size; 800 x 534 nearly keeps
// the usual shape but is smaller.
constexpr Point USUAL{960, 640}, SIZES[] = {{1600, 720}, {800, 534}};

using Layout = std::map<std::string, Rect>;  // by the way through the tree: "/3/1/0"

void setSize(Point size) { Stage::open(static_cast<int>(size.x), static_cast<int>(size.y)); }

// Words may be others the next time.
void measure(const Ptr<Node>& node, const std::string& way, Layout& layout) {
  if (!node->visible() || node->alpha() <= 0 || std::dynamic_pointer_cast<Label>(node)) return;
  const Rect area = node->bounds(nullptr);
  // A container without an area of its own is left out, but its children are still measured.
  if (area.width > 0 && area.height > 0) layout[way] = area;
  const auto container = std::dynamic_pointer_cast<Container>(node);
  if (!container) return;
  for (std::size_t i = 0; i < container->children().size(); ++i)
    measure(container->children()[i], way + "/" + std::to_string(i), layout);
}

bool isSame(const Rect& one, const Rect& other) {
  const auto isNear = [](float a, float b) { return std::abs(a - b) < 2; };
  return isNear(one.x, other.x) && isNear(one.y, other.y) && isNear(one.width, other.width) &&
         isNear(one.height, other.height);
}

// What moves by itself is left out.
Layout layoutOf(const Ptr<Node>& window) {
  Layout first, later;
  // A condition that stays false makes this a plain wait, here for the window to come to rest.
  stepUntil(1500ms, [] { return false; });
  measure(window, "", first);
  stepUntil(300ms, [] { return false; });
  measure(window, "", later);
  std::erase_if(later, [&](const auto& seen) {
    const auto before = first.find(seen.first);
    return before == first.end() || !isSame(before->second, seen.second);
  });
  return later;
}

std::string textOf(const Rect& area) {
  char text[64];
  std::snprintf(text, sizeof text, "%.0f %.0f %.0f %.0f", area.x, area.y, area.width, area.height);
  return text;
}

// The outermost part that stands elsewhere.
std::string firstMoved(const Layout& opened, const Layout& resized) {
  // The map sorts a way before those that continue it, "/3" before "/3/1", so a parent is named
  // before its children.
  for (const auto& [way, area] : resized) {
    const auto there = opened.find(way);
    if (there != opened.end() && !isSame(there->second, area))
      return "part " + way + " has " + textOf(area) + ", not " + textOf(there->second);
  }
  return {};
}

// Empty when it isn't seen without a choice of the player, or closes by itself.
Layout open(const Player& player, int id, Point size, Point later) {
  setSize(size);
  Tour::openWindow(player, id);
  Layout layout;
  if (stepUntil(2s, [id] { return WindowManager::isOpen(id); })) {
    stepUntil(1s, [] { return false; });
    // Changes nothing when both sizes are equal, but both openings go through the same steps and
    // times.
    setSize(later);
    layout = layoutOf(WindowManager::getWindow(id));
  }
  if (!WindowManager::isOpen(id)) layout.clear();
  return layout;
}

}  // namespace

bool keepsPlaces(const Player& player, int firstID, int lastID) {
  int moved = 0;
  for (int id = firstID; id <= lastID; ++id) {
    if (!WindowManager::hasWindow(id) || WindowManager::openTabs(id)) continue;
    for (const Point size : SIZES) {
      const Layout opened = open(player, id, size, size);
      // Has to be closed before the second opening, or that would find the window still open in
      // the new size.
      Tour::closeWindow(id);
      const std::string part = firstMoved(opened, open(player, id, USUAL, size));
      if (!part.empty()) {
        ++moved;
        std::fprintf(stderr, "%d: at %.0f x %.0f %s\n", id, size.x, size.y, part.c_str());
        player.shoot(std::to_string(id) + "-" + std::to_string(static_cast<int>(size.x)));
      }
      Tour::closeWindow(id);
    }
  }
  // What follows in the script gets the usual size again.
  setSize(USUAL);
  return moved == 0;
}
