#include "game/component/common/Burst.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/SoundModelLocator.h"
#include "platform/core/Loop.h"
#include "platform/data/Text.h"
#include "platform/display/Stage.h"
#include "platform/motion/Tween.h"

namespace {

float between(float least, float most) {
  return least + (most - least) * static_cast<float>(randomPart());
}

// A thrown thing: it rises, turns, and is gone below where it came from.
void toss(Container& where, Point from, const std::string& picture, const BurstLook& look) {
  const auto piece = where.add(image(picture, {look.size, look.size}), from);
  piece->setTouchable(false);
  piece->setPivot({look.size / 2, look.size / 2});
  const float drift = between(-1, 1) * look.height, rise = between(0.5f, 1) * look.height,
              turn = between(-6, 6);
  const auto move = [=, piece = piece.get()](double part) {
    const auto t = static_cast<float>(part);
    piece->setPosition({from.x + drift * t, from.y - rise * t * (4 - 5 * t)});
    piece->setRotation(turn * t);
    piece->setAlpha(4 - 4 * t);
  };
  const Time time = std::chrono::milliseconds(std::lround(between(700, 1100)));
  tween(piece->scope(), 0, 1, time, move,
        {.ease = Ease::linear, .done = [piece = piece.get()] { piece->removeFromParent(); }});
}

void scatter(Container& where, Point from, const std::vector<std::string>& pictures,
             const BurstLook& look) {
  if (pictures.empty()) return;
  for (int i = 0; i < look.count; ++i) {
    toss(where, from, pictures[static_cast<std::size_t>(i) % pictures.size()], look);
  }
}

void sound(const BurstLook& look) {
  if (look.sound) SoundModelLocator::playSound(look.sound);
}

}  // namespace

void burst(Container& where, Point from, const std::vector<std::string>& pictures, BurstLook look) {
  if (!where.isOnStage()) return;
  sound(look);
  scatter(where, from, pictures, look);
}

// In the next frame: a list's row gets its place only after its contents.
void burst(Node& from, const std::vector<std::string>& pictures, BurstLook look) {
  if (!from.isOnStage()) return;
  sound(look);
  Loop::stageClock().after(from.scope(), 0s, [=, &from] {
    const Point middle = from.toStage({from.width() / 2, from.height() / 2});
    scatter(Stage::game(), Stage::game().fromStage(middle), pictures, look);
  });
}

void celebrate(const std::string& what, const std::vector<std::string>& pictures) {
  const Rect stage = StageManager::stageLayoutBounds();
  burst(Stage::game(), {stage.width / 2, stage.height / 2}, pictures,
        {.count = 36, .size = 40, .height = 200, .sound = SoundType::SOUND_TASKCOMPLETE});
  TipManager::bubble(localText("Bonus.HourGet") + " " + what, nullptr,
                     {.size = 24,
                      .color = ColorUtil::LABEL_TITLE,
                      .offset = stage.height * 0.62f,  // below the burst
                      .range = 20,
                      .durationRate = 2});
}
