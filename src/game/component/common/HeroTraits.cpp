#include "game/component/common/HeroTraits.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"

namespace {
constexpr float GAP = 8, PICTURE = 26, LINE = 27;
}

void HeroTraits::initialize() {
  ScrollArea::initialize();
  setSize(box_.x, box_.y);
  setScrolling(Scrolls::Never, Scrolls::WhenLarger);
}

void HeroTraits::clear() {
  inside().removeAll();
  next_ = 0;
  setScrollPosition({});
}

// Short ones with a picture stand side by side as long as there is room.
void HeroTraits::addLines(const char* title, const std::vector<Line>& lines) {
  const auto caption = inside().add(
      label("black-20", localText(title) + ":", {.color = ColorUtil::LABEL_TITLE}), {0, next_});
  const float left = caption->width() + GAP;
  float x = left, y = next_, height = LINE;
  const auto write = [&](const std::string& text, const std::string& picture) {
    const float indent = picture.empty() ? 0 : PICTURE + 4;
    const auto words = label("black-20", text,
                             {.color = ColorUtil::WHITE, .maxWidth = box_.x - left - indent - GAP});
    const float width = indent + words->width() + GAP;
    if (x > left && (picture.empty() || x + width > box_.x)) x = left, y += height;
    if (!picture.empty()) inside().add(image(picture, {PICTURE, PICTURE}), {x, y});
    inside().add(words, {x + indent, y});
    height = std::max(words->height(), LINE * static_cast<float>(words->lines().size()));
    x += width;
  };
  if (lines.empty() || lines.front().text.empty()) {
    write(localText("HeroWindow.none"), "");
  } else {
    for (const Line& each : lines) write(each.text, each.picture);
  }
  next_ = y + height;
}

std::string HeroTraits::withSuffix(const std::string& name, const std::string& suffix) {
  return name.empty() || suffix.empty() ? name : name + " (" + suffix + ")";
}

std::vector<HeroTraits::Line> HeroTraits::linesOf(const List<TacticInfoData>& tactics) {
  std::vector<Line> lines;
  for (const auto& tactic : tactics) {
    const std::string picture = "tactic_" + textOf(tactic->icon);
    const bool isKnown = StyleManager::findTexture(picture) != nullptr;
    lines.push_back({withSuffix(tactic->name, tactic->suffix), isKnown ? picture : ""});
  }
  return lines;
}
