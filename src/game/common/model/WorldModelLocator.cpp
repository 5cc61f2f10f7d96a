#include "game/common/model/WorldModelLocator.h"

#include "framework/util/SingletonFactory.h"

WorldModelLocator& WorldModelLocator::instance() { return singleton<WorldModelLocator>(); }
