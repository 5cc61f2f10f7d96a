#include "game/module/activities/FestiveScene.h"

#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"

Ptr<Container> festiveScene(const std::string& hero, Point light) {
  constexpr float EDGE = 4, LIGHT = 420, SIZE = 0.84f;
  const auto scene = make<Container>();
  scene->add(image("windowBox2", FESTIVE_SIZE));
  const auto inside = scene->add(make<Container>(), {EDGE, EDGE});
  inside->setClip(Rect{0, 0, FESTIVE_SIZE.x - 2 * EDGE, FESTIVE_SIZE.y - 2 * EDGE});
  inside->add(image("4/festive_bg", {FESTIVE_SIZE.x - 2 * EDGE, FESTIVE_SIZE.y - 2 * EDGE}));
  inside->add(image("4/box_light", {LIGHT, LIGHT}), light - Point{LIGHT / 2, LIGHT / 2})
      ->setAlpha(0.8f);
  if (hero.empty()) return scene;
  const auto body = inside->add(icon(ResourcePath::getHeroHalfImage(hero)), {310, 14});
  body->setScaleX(-SIZE);  // mirrored, he looks to the right
  body->setScaleY(SIZE);
  return scene;
}
