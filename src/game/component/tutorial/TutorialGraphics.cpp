#include "game/component/tutorial/TutorialGraphics.h"

#include "game/common/managers/LayerManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "platform/data/Text.h"

TutorialGraphics::TutorialGraphics(const std::string& source) {
  auto parts = split(source, ',');
  parts.resize(4);
  imageID_ = textOf(integerOf(parts[0]));
  place_.anchor = static_cast<Anchor>(std::clamp(integerOf(parts[1]), 1, 9));
  place_.offset = {static_cast<float>(integerOf(parts[2])),
                   static_cast<float>(integerOf(parts[3]))};
}

void TutorialGraphics::showGraphics() {
  if (picture_) return;
  picture_ = icon(ResourcePath::getTutorialImage(imageID_));
  picture_->setTouchable(false);
  picture_->registCallBack([picture = picture_.get()] { ResizeManager::refresh(*picture); });
  LayerManager::addToLayer(picture_, Layer::Tip);
  ResizeManager::add(picture_, place_);
}

void TutorialGraphics::hide() {
  if (const auto picture = std::exchange(picture_, nullptr)) picture->removeFromParent();
}
