#include "game/module/login/OpeningVideo.h"

#include "platform/core/Loop.h"

void OpeningVideo::play(Scope& scope, const std::string&, std::function<void()> onComplete) {
  Loop::clock().after(scope, 0ms, std::move(onComplete));
}
