#include "game/component/window/PagePlace.h"

#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"

Rect pagePlace(const Node& window, const Rect& area) {
  const Point corner = window.toStage({area.x, area.y}),
              size = window.toStage({area.right(), area.bottom()}) - corner;
  const bool isAsked = TipManager::isAsking() || WindowManager::isOpen(WindowType::WINDOW_SECURITY);
  return {isAsked ? -size.x : corner.x, corner.y, size.x, size.y};
}
