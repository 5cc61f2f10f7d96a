#include "game/module/city/AreaBuilding.h"

#include "game/common/managers/StyleManager.h"
#include "game/component/common/Outline.h"
#include "platform/data/Numbers.h"

namespace {
std::string nameOf(int type) { return "4/" + textOf(type); }
}  // namespace

Ptr<const Texture> AreaBuilding::getTextureByType(int type) {
  return StyleManager::texture(nameOf(type));
}

void AreaBuilding::initialize() { picture_ = add(outlined(nameOf(type_))); }

void AreaBuilding::setVisible(bool visible) {
  Container::setVisible(visible);
  sign_->setVisible(visible);
}
