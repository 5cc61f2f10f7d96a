/*
 * Tells in one bubble how a hero's attributes differ from the values last read. setHero() takes
 * the starting values and binds the fields to changed(), which compares, then makes the present
 * values the new basis. The bubble count moves each further bubble along until the caller resets
 * it.
 */
#include "game/module/hero/EquipCache.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"

namespace {

// read() and changed() go through this table by index, so its length has to equal VALUES.
constexpr std::pair<const char*, int UserHeroData::*> ATTRIBUTES[] = {
    {"brave", &UserHeroData::brave},
    {"govern", &UserHeroData::govern},
    {"atk", &UserHeroData::atk},
    {"defence", &UserHeroData::defence},
    {"matrixSoldier", &UserHeroData::matrixSoldier}};

}  // namespace

void EquipCache::setHero(const Ptr<UserHeroData>& hero) {
  // Comes first, or changes of the former hero would still call changed(), which reads the new
  // one.
  bound_.end();
  hero_ = hero;
  if (!hero) return;
  before_ = read();
  for (const auto& [name, field] : ATTRIBUTES) hero->bind(field, bound_, [this] { changed(); });
}

std::array<int, EquipCache::VALUES> EquipCache::read() const {
  std::array<int, VALUES> values{};
  for (std::size_t i = 0; i < VALUES; ++i) values[i] = (*hero_).*ATTRIBUTES[i].second;
  return values;
}

// Brave from 80 to 92 and atk from 50 to 45 give +12 and -5 in one text; the minus comes with the
// number itself. The first bubble is offset by 100, the second by 130.
void EquipCache::changed() {
  constexpr float FIRST = 100, STEP = 30;
  const auto now = read();
  std::string text;
  for (std::size_t i = 0; i < VALUES; ++i) {
    const int more = now[i] - before_[i];
    if (more == 0) continue;
    text += localText(std::string("EquipmentAttrs.") + ATTRIBUTES[i].first) +
            (more > 0 ? "+" : "") + textOf(more);
  }
  before_ = now;
  if (text.empty()) return;
  TipManager::bubble(text, std::static_pointer_cast<Node>(tipParent_.shared_from_this()),
                     {.size = 24, .offset = FIRST + STEP * static_cast<float>(bubbleCount_++)});
}
