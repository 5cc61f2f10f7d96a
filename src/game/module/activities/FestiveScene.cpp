/*
 * Builds the ground behind activities from layers: a coloured edge, a clipped inside with its
 * pictures and a light, and a hero if one is named. The second function lays such a scene without
 * a hero into a window and puts two heroes and a title over it.
 */
#include "game/module/activities/FestiveScene.h"

#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"

Ptr<Container> festiveScene(const std::string& hero, Point light, Point size,
                            const std::string& ground) {
  constexpr float LIGHT = 420, HERO = 0.84f, EDGE = 2, RIM = 24;
  const auto scene = make<Container>();
  scene->add(make<ColorBox>(size.x, size.y, rgb(0xc9974a)));
  const auto inside = scene->add(make<Container>(), {EDGE, EDGE});
  const Point inner = size - Point{2 * EDGE, 2 * EDGE};
  inside->setClip(Rect{0, 0, inner.x, inner.y});
  inside->add(image("windowBox2", inner + Point{2 * RIM, 2 * RIM}),
              {-RIM, -RIM});  // no rim is seen
  inside->add(image(ground, inner));
  // The light is placed by its middle: {600, 210} puts its corner at {390, 0}.
  inside->add(image("4/box_light", {LIGHT, LIGHT}), light - Point{LIGHT / 2, LIGHT / 2})
      ->setAlpha(0.8f);
  if (hero.empty()) return scene;
  const auto body = inside->add(icon(ResourcePath::getHeroHalfImage(hero)), {310, 14});
  body->setScaleX(-HERO);  // mirrored, he looks to the right
  body->setScaleY(HERO);
  return scene;
}

void addFestiveGround(Container& window, const std::string& title) {
  constexpr Point CORNER{24, 14}, HERO{260, 364};
  constexpr float LEFT = 12, RIGHT = 670, FOOT = 490;
  window.add(festiveScene("", {446, 240}), CORNER);
  // Both heroes stand on the same line: 490 - 364 puts their tops at 126.
  window.add(icon(ResourcePath::getHeroHalfImage("20023"), HERO), {LEFT, FOOT - HERO.y});
  window.add(icon(ResourcePath::getHeroHalfImage("20032"), HERO), {RIGHT, FOOT - HERO.y});
  window.add(image(title), {260, -60});
}
