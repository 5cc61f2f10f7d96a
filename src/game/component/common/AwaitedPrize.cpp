#include "game/component/common/AwaitedPrize.h"

#include "game/common/model/SoundModelLocator.h"

void AwaitedPrize::arrive(Node& from, const std::vector<std::string>& pictures, BurstLook look) {
  if (!std::exchange(isAwaited_, false)) return;
  SoundModelLocator::playSound(SoundType::SOUND_TASKCOMPLETE);
  burst(from, pictures, look);
}
