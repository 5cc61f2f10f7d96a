#include "game/component/common/AwaitedPrize.h"

void AwaitedPrize::claim(const Controls& controls, bool isSent, const Answer& answer) {
  awaitAnswer(controls, isSent, answer);
  if (isSent) ask();
}

void AwaitedPrize::ask() {
  refusal_.end();
  isAwaited_ = true;
  whenRefused(
      refusal_, [this] { isAwaited_ = false; }, "");
}

void AwaitedPrize::arrive(Node& from, const std::vector<std::string>& pictures, BurstLook look) {
  refusal_.end();
  look.sound = SoundType::SOUND_TASKCOMPLETE;
  if (std::exchange(isAwaited_, false)) burst(from, pictures, look);
}
