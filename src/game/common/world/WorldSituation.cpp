// Small pictures of a map for windows outside of it. They need its sheets, not its screen.
#include <cmath>
#include <map>

#include "game/common/ColorUtil.h"
#include "game/common/world/Pixels.h"
#include "game/common/world/WorldMediator.h"
#include "game/constant/BattleType.h"
#include "game/net/protocol/Shared.h"
#include "platform/display/Container.h"
#include "platform/display/Picture.h"
#include "platform/display/Texture.h"
#include "platform/display/Touch.h"

namespace {

constexpr int WIDTH = 240, HEIGHT = 185, BOX = 6;
constexpr int FIRST_WITHOUT_DIGIT = 10;  // the country that is "A"

Point placeOf(const WorldCity& city, float worldSize) {
  return {std::floor(static_cast<float>(city.x) * WIDTH / worldSize),
          std::floor(static_cast<float>(city.y) * HEIGHT / worldSize)};
}

void drawBox(Bitmap& picture, Point at, std::uint32_t border, std::uint32_t inside) {
  const int left = static_cast<int>(at.x), top = static_cast<int>(at.y);
  for (int y = 0; y < BOX; ++y) {
    for (int x = 0; x < BOX; ++x) {
      if (left + x < 0 || left + x >= WIDTH || top + y < 0 || top + y >= HEIGHT) continue;
      const bool isBorder = x == 0 || y == 0 || x == BOX - 1 || y == BOX - 1;
      picture.at(left + x, top + y) = isBorder ? border : inside;
    }
  }
}

// The dots are too small for a finger: the nearest one takes its tap.
Ptr<Node> makeTouchGround(std::map<int, Point> dots, std::function<void(int cityID)> onClick) {
  constexpr float REACH = 20;
  const auto ground = make<ColorBox>(WIDTH, HEIGHT, Color());
  ground->setAlpha(0);
  ground->on(
      TOUCHED, ground.get(),
      [raw = ground.get(), dots = std::move(dots), onClick = std::move(onClick)](Touch& touch) {
        if (touch.phase() != Phase::Ended || dots.empty()) return;
        const Point at = touch.in(*raw) - Point{BOX / 2, BOX / 2};
        const auto away = [at](const auto& dot) {
          return std::hypot(dot.second.x - at.x, dot.second.y - at.y);
        };
        const auto nearest = std::ranges::min_element(dots, {}, away);
        if (away(*nearest) <= REACH) onClick(nearest->first);
      });
  return ground;
}

}  // namespace

std::string WorldMediator::getSituation() const {
  std::string situation;
  for (int id = 1; id <= static_cast<int>(model_.cityInfos.size()); ++id) {
    const auto city = getCityInfoDataById(id);
    const int country = city ? city->country : 0;
    situation += country < FIRST_WITHOUT_DIGIT ? textOf(country) : "A";
  }
  return situation;
}

void WorldMediator::getWorldTexture(Scope& asker, const std::string& situation,
                                    std::vector<int> marked, Situation then) const {
  model_.loadConfigs(asker, [this, situation, marked = std::move(marked), then = std::move(then)] {
    Bitmap picture{WIDTH, HEIGHT, std::vector<std::uint32_t>(WIDTH * HEIGHT)};
    std::string name;
    int ownCount = 0;
    for (std::size_t i = 0; i < situation.size(); ++i) {
      const char owner = situation[i];
      const int country = owner == 'A' ? FIRST_WITHOUT_DIGIT : integerOf(situation.substr(i, 1));
      if (country == model_.country()) ++ownCount;
      const auto city = getCityDataById(static_cast<int>(i) + 1);
      if (!city) continue;
      const bool isMarked = std::ranges::count(marked, city->id) > 0;
      if (isMarked) name = city->name;
      drawBox(picture, placeOf(*city, worldSize()), pixelOf(isMarked ? rgb(0xffffff) : rgb(0)),
              pixelOf(ColorUtil::getColorByCountry(country)));
    }
    then(name, ownCount, std::make_shared<Texture>(make<Sheet>(picture)));
  });
}

void WorldMediator::drawCityiesToContainer(const Ptr<Container>& container, std::vector<int> cities,
                                           std::function<void(int cityID)> onClick) const {
  const auto draw = [this, box = container.get(), cities = std::move(cities),
                     onClick = std::move(onClick)] {
    box->removeAll();
    std::map<int, Point> dots;
    for (const int id : cities) {
      const auto city = getCityDataById(id);
      if (!city) continue;
      const Color color = ColorUtil::getColorByCountry(BattleType::COUNTRY_MAN);
      dots[id] = placeOf(*city, worldSize());
      box->add(make<ColorBox>(BOX, BOX, color), dots[id])->setTouchable(!onClick);
    }
    if (onClick) box->add(makeTouchGround(std::move(dots), onClick));
  };
  model_.loadConfigs(container->scope(), draw);
}
