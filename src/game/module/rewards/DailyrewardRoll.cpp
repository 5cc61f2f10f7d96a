/*
 * Spins a strip of pictures behind a window of one symbol and stops it on a chosen one. The spin
 * is a sequence of three moves: a slow start, a steady run and a braking stretch whose length is
 * worked out so that the symbol lands in the window. Its last step reports the symbol.
 */
#include "game/module/rewards/DailyrewardRoll.h"

#include "framework/bus/NResponder.h"
#include "game/common/managers/StyleManager.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/data/Text.h"
#include "platform/device/Device.h"
#include "platform/motion/Tween.h"

void DailyrewardRoll::initialize() {
  strip_ = add(make<RollImageMap>());
  setClip(Rect{0, 0, SIZE, SIZE});
}

void DailyrewardRoll::setIcons(std::vector<std::string> icons) {
  // Ends the spin first, since roll() still reads icons_ in its last step.
  spinning_.end();
  icons_ = std::move(icons);
  std::vector<Ptr<Picture>> pictures;
  for (const auto& icon : icons_) {
    pictures.push_back(make<Picture>(StyleManager::findTexture("3301/daily_" + icon)));
  }
  strip_->clearImages();
  strip_->addImages(pictures);
  // Between 7 and 9 a frame for a random part from 0 to 1, so the reels don't run in step.
  speed_ = 10 * (0.9 - 0.2 * randomPart());
}

bool DailyrewardRoll::rollTo(const std::string& icon, Time delay) {
  const auto found = std::ranges::find(icons_, icon);
  if (found == icons_.end()) return false;
  spinning_.end();
  start(spinning_, roll(static_cast<std::size_t>(found - icons_.begin()), delay));
  return true;
}

Sequence DailyrewardRoll::roll(std::size_t index, Time delay) {
  constexpr double START = 30;
  constexpr Time RUN = 4s;
  co_await after(delay);
  co_await move(-START, 1s, Ease::circularIn);
  const double frames = Device::frameRate() * std::chrono::duration<double>(RUN).count();
  co_await move(-speed_ * frames, RUN, Ease::linear);
  const double length = strip_->length();
  // The strip rolls into negative numbers, and fmod keeps the sign. Rolled to -2000 with a length
  // of 384, the remainder is -80; for index 1 the distance is -80 + 768 + 128 = 816. It ends at
  // -2816, which is seven lengths and one symbol. The two extra lengths keep the last move going
  // forward.
  const double distance = std::fmod(strip_->rolled(), length) + 2 * length + SIZE * index;
  co_await move(-distance, 3s, Ease::out);
  NResponder::dispatch(ApplicationCMD::DAILY_BONUS_ROLL_COMMPLETE, icons_[index]);
}

Wait DailyrewardRoll::move(double by, Time time, double (*ease)(double)) {
  // The start is read when the step begins, so each move goes on from where the one before left
  // the strip.
  return Wait([=, this](Clock&, Scope& scope, std::function<void()> done) {
    const double from = strip_->rolled();
    tween(scope, from, from + by, time, [this](double at) { strip_->setRolled(at); },
          {.ease = ease, .done = std::move(done)});
  });
}
