#include "game/module/battle/BigEffect.h"

#include "framework/animation/PartAnimationPlayer.h"
#include "game/common/managers/SoundManager.h"
#include "game/common/model/AlertModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/resource/ResourceManager.h"
#include "game/common/resource/ResourcePath.h"
#include "platform/motion/Tween.h"

namespace {

constexpr int SKILL_EFFECTS = 100;
constexpr Time PERSON = 500ms, FIRST_ROW = 200ms, NEXT_ROW = 400ms, AFTER_ROWS = 1s, FLIGHT = 900ms,
               NEXT_ROW_PLAIN = 50ms, AFTER_ROWS_PLAIN = 1500ms;

std::string effectOf(int number) { return number > 0 ? textOf(number) : ""; }

}  // namespace

bool BigEffect::isOn() { return AlertModelLocator::instance().getState(SKILL_EFFECTS); }

void BigEffect::initEffect(int id) {
  hit_ = effectOf(id % 1000);
  bullet_ = effectOf(id / 1000 % 1000);
  person_ = effectOf(id / 10000000 % 100);
  for (const std::string& effect : {hit_, bullet_, person_}) {  // they come while he cuts in
    if (!effect.empty())
      ResourceManager::loadPacket(scope(), ResourcePath::getSkillRes(effect), [](const auto&) {});
  }
}

void BigEffect::show(const std::string& effect, const char* way, std::vector<Point> places,
                     Container& in) {
  ResourceManager::loadPacket(
      in.scope(), ResourcePath::getSkillRes(effect),
      [&in, way, places](const Ptr<TexturePacket>& packet) {
        const auto found = std::dynamic_pointer_cast<AnimationPacket>(packet);
        if (!found || !found->textureAtlas) return;
        for (const Point& at : places) {
          const auto player =
              in.add(make<PartAnimationPlayer>(found->textureAtlas, found->animationXML), at);
          player->playAnimation(way, 1, true,
                                [raw = player.get(), packet] { raw->removeFromParent(); });
        }
      });
}

Sequence BigEffect::playEffect(bool fliesRight, int rows, std::function<void(int row)> onRow) {
  const char* way = fliesRight ? "L" : "R";
  const bool flies = !bullet_.empty();
  const Time skipped = (person_.empty() ? PERSON : Time{}) + (flies ? Time{} : FIRST_ROW);
  SoundModelLocator::playSound(SoundType::SOUND_SKILLSTART, skipped);  // strikes with the first row
  if (!person_.empty()) {
    show(person_, way, {fliesRight ? Point{-100, 50} : Point{60, -30}}, *this);
    co_await after(PERSON);
  }
  if (flies) {
    const auto far = static_cast<float>(rows);
    const Point end = fliesRight ? Point{90 * far, -45 * far} : Point{-100 * far, 50 * far};
    fly(bullet_, fliesRight, {end, {400, -200}, FLIGHT});
    co_await after(FIRST_ROW);
  }
  for (int row = 0; row == 0 || row < rows; ++row) {
    if (row > 0) co_await after(flies ? NEXT_ROW : NEXT_ROW_PLAIN);
    onRow(row);
  }
  co_await after(flies ? AFTER_ROWS : AFTER_ROWS_PLAIN);
  stop();
}

void BigEffect::fly(const std::string& effect, bool fliesRight, const Flight& flight) {
  const Point way = fliesRight ? flight.from : flight.from * -1;
  const auto volley = add(make<Container>(), flight.end - way);
  volley->setScale(flight.size);
  const Point beside = Point{120, 60} * (1 / flight.size);
  show(effect, fliesRight ? "L" : "R", {{}, beside * -1, beside}, *volley);
  tween(*volley, {.x = flight.end.x, .y = flight.end.y}, flight.duration,
        {.done = [raw = volley.get()] { raw->removeFromParent(); }});
}

void BigEffect::shoot(int effect, bool fliesRight) {
  if (!isOn()) return;
  const Point end = fliesRight ? Point{60, -30} : Point{-70, 35};
  fly(textOf(effect), fliesRight, {end, {170, -85}, SHOT, 0.5f});
}
