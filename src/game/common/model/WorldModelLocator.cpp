#include "game/common/model/WorldModelLocator.h"

#include "game/common/model/CrossWorldModelLocator.h"

WorldModelLocator& WorldModelLocator::instance(World world) {
  if (world == World::Cross) return CrossWorldModelLocator::getInstance();
  return singleton<WorldModelLocator>();
}
