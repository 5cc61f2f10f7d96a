#include "game/component/common/AwaitedPrize.h"

void AwaitedPrize::claim(const Controls& controls, bool isSent, const Answer& answer) {
  answer ? awaitAnswer(controls, isSent, answer) : claiming_.begin(controls, isSent);
  if (isSent) ask();
}

void AwaitedPrize::ask() {
  refusal_.end();
  isAwaited_ = true;
  whenRefused(
      refusal_, [this] { isAwaited_ = false; }, "");
}

bool AwaitedPrize::arrived() {
  claiming_.end();
  refusal_.end();
  return std::exchange(isAwaited_, false);
}

bool AwaitedPrize::arrive(Node& from, const std::vector<std::string>& pictures, BurstLook look) {
  if (!arrived()) return false;
  look.sound = SoundType::SOUND_TASKCOMPLETE;
  burst(from, pictures, look);
  return true;
}
