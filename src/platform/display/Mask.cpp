#include "platform/display/Mask.h"

#include <cmath>

namespace {

using Spans = std::vector<std::pair<float, float>>;  // from left to right

// What the shapes cover between two heights, taken in the middle.
Spans spansAt(float y, const std::vector<Rect>& rectangles, const std::vector<Disc>& discs) {
  Spans all, merged;
  for (const Rect& area : rectangles) {
    if (y >= area.y && y < area.bottom()) all.push_back({area.x, area.right()});
  }
  for (const auto& [centre, radius] : discs) {
    const float away = std::abs(y - centre.y);
    if (away >= radius) continue;
    const float half = std::sqrt(radius * radius - away * away);
    all.push_back({centre.x - half, centre.x + half});
  }
  std::ranges::sort(all);
  for (const auto& [left, right] : all) {
    if (!merged.empty() && left <= merged.back().second) {
      merged.back().second = std::max(merged.back().second, right);
    } else {
      merged.push_back({left, right});
    }
  }
  return merged;
}

}  // namespace

std::vector<Rect> joined(const std::vector<Rect>& rectangles, const std::vector<Disc>& discs) {
  std::vector<float> heights;
  for (const Rect& area : rectangles) heights.insert(heights.end(), {area.y, area.bottom()});
  for (const auto& [centre, radius] : discs) {
    for (float y = centre.y - radius; y < centre.y + radius; ++y) heights.push_back(y);
    heights.push_back(centre.y + radius);
  }
  std::ranges::sort(heights);
  std::vector<Rect> areas;
  Spans open;
  for (std::size_t i = 0; i + 1 < heights.size(); ++i) {
    const float top = heights[i], bottom = heights[i + 1];
    if (top == bottom) continue;
    const Spans spans = spansAt((top + bottom) / 2, rectangles, discs);
    if (spans == open) {  // the areas above go on
      for (std::size_t k = areas.size() - spans.size(); k < areas.size(); ++k) {
        areas[k].height = bottom - areas[k].y;
      }
      continue;
    }
    for (const auto& [left, right] : spans)
      areas.push_back({left, top, right - left, bottom - top});
    open = spans;
  }
  return areas;
}
