/*
 * Draws a hero's tactics as pictures with names, built anew at each setHero(). The record is only
 * read during the call and not kept, so later changes need another call.
 */
#include "game/module/hero/HeroAptitude.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"

void HeroAptitude::setHero(const HeroData* hero) {
  constexpr float APTITUDE_WIDE = 128, PICTURE = 30, GAP = 6;
  removeAll();
  if (!hero) return;
  const auto write = [this](const std::string& text, float x, float room) {
    const auto words =
        add(label("black-20", text, {.color = ColorUtil::WHITE, .maxWidth = room}), {x, 1});
    words->setShrinks(true);
  };
  const auto& tactics = hero->tacticInfos;
  if (tactics.empty()) return write(localText("HeroWindow.none"), 0, width_);
  // The tactics share the width, but none gets more than 128. Of a width of 300, two get 128 each
  // and three get 100, which leaves 100 - 30 - 12 = 58 for a name.
  const float wide = std::min(APTITUDE_WIDE, width_ / static_cast<float>(tactics.size()));
  float x = 0;
  for (const auto& tactic : tactics) {
    if (const auto picture = StyleManager::findTexture("tactic_" + textOf(tactic->icon)))
      add(image("tactic_" + textOf(tactic->icon), {PICTURE, PICTURE}), {x, 0});
    write(tactic->name, x + PICTURE + GAP, wide - PICTURE - 2 * GAP);
    x += wide;
  }
}
