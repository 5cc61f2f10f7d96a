#include "game/module/quest/Rewards.h"

#include "game/common/managers/StyleManager.h"

Ptr<Bonus> litRewards(Container& where, Point position, float width) {
  constexpr float HEIGHT = 150, RIM = 5, AMOUNTS = 36, SIDE = 24;
  where.add(image("windowBox2", {width, HEIGHT}), position);
  const Point inside{width - 2 * RIM, HEIGHT - 2 * RIM};
  const auto room = where.add(make<Container>(), position + Point{RIM, RIM});
  room->setClip(Rect{0, 0, inside.x, inside.y});
  room->add(image("4/item_light", {inside.x, inside.x}), {0, (inside.y - inside.x) / 2})
      ->setAlpha(0.6f);
  room->add(image("namebg", {inside.x, AMOUNTS}), {0, inside.y - AMOUNTS});
  return where.add(make<Bonus>(width - 2 * SIDE, Bonus::Back::None), position + Point{SIDE, -1});
}
