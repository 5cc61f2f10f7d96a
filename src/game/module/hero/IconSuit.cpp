#include "game/module/hero/IconSuit.h"

#include "game/common/managers/EffectManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/GIcon.h"

namespace {
constexpr Point SIZE{155, 234};
constexpr const char* LIGHT = "suitEquipLight";
}  // namespace

void IconSuit::initialize() {
  add(image("itemBox", SIZE));
  picture_ = add(make<GIcon>(SIZE));
  setVisible(false);
}

void IconSuit::setSource(const std::string& url) {
  picture_->setSource(url);
  setVisible(!url.empty());
  if (!isOnStage()) return;  // others may want the effect meanwhile
  url.empty() ? EffectManager::stopEffect(LIGHT, LIGHT)
              : EffectManager::playEffect(*this, {SIZE.x / 2, SIZE.y / 2}, LIGHT, LIGHT,
                                          EffectManager::FOR_EVER);
}
