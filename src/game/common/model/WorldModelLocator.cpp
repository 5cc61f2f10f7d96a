#include "game/common/model/WorldModelLocator.h"

#include "game/common/model/CrossWorldModelLocator.h"

WorldModelLocator& WorldModelLocator::instance(WorldType world) {
  if (world == WorldType::Cross) return CrossWorldModelLocator::getInstance();
  return singleton<WorldModelLocator>();
}
