#include "game/component/common/HeroScene.h"

#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/common/ScrollText.h"

void HeroScene::initialize() {
  const float light = place_.height * 1.4f;
  const Point middle{place_.x + place_.width / 2, place_.y + place_.height / 2};
  setClip(Rect{0, 0, size_.x, size_.y});
  add(image("4/item_light", {light, light}), middle - Point{light / 2, light / 2})->setAlpha(0.5f);
  person_ = add(make<GIcon>());
  show(ResourcePath::getHeroHalfImage(hero_), place_);
}

void HeroScene::show(const std::string& picture, Rect place) {
  person_->setPosition({place.x, place.y});
  person_->setSize(place.width, place.height);
  person_->setSource(picture);
}

void HeroScene::makeRoom(const ScrollText& text) {
  const float head = y() + place_.y + place_.height * 0.2f;
  setVisible(text.y() + text.inside().height() <= head);
}
