#include "game/module/rewards/RollImageMap.h"

void RollImageMap::addImages(const std::vector<Ptr<Picture>>& pictures) {
  if (pictures.empty()) return;
  pictures_.insert(pictures_.end(), pictures.begin(), pictures.end());
  stack();
}

void RollImageMap::clearImages() {
  pictures_.clear();
  stack();
}

void RollImageMap::stack() {
  remove(strip_);
  strip_ = add(make<Container>());
  length_ = 0;
  for (const auto& picture : pictures_) {
    strip_->add(picture, {0, static_cast<float>(length_)});
    length_ += picture->height();
  }
  if (!pictures_.empty()) {
    strip_->add(make<Picture>(pictures_.front()->texture()), {0, static_cast<float>(length_)});
  }
  setRolled(0);
}

void RollImageMap::setRolled(double rolled) {
  rolled_ = rolled;
  strip_->setY(length_ > 0 ? static_cast<float>(std::fmod(rolled, length_)) : 0);
}
