#include "game/component/common/AwaitedPrize.h"

#include "game/common/model/SoundModelLocator.h"
#include "game/component/common/Answer.h"

void AwaitedPrize::ask() {
  refusal_.end();
  isAwaited_ = true;
  whenRefused(refusal_, [this] { isAwaited_ = false; });
}

void AwaitedPrize::arrive(Node& from, const std::vector<std::string>& pictures, BurstLook look) {
  refusal_.end();
  if (!std::exchange(isAwaited_, false)) return;
  SoundModelLocator::playSound(SoundType::SOUND_TASKCOMPLETE);
  burst(from, pictures, look);
}
