#include "game/common/managers/UIFaceManager.h"

#include "game/common/managers/LayerManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/openings/WebPage.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"

namespace {

struct Part {
  Ptr<Node> node;
  UIFaceManager::Follows follows;
};

std::map<int, Part>& parts() {
  static auto& parts = *new std::map<int, Part>;
  return parts;
}

}  // namespace

void UIFaceManager::addUIElement(int id, const Ptr<Node>& part, Placement placement,
                                 Follows follows) {
  if (!part || !parts().try_emplace(id, Part{part, follows}).second) return;
  LayerManager::addToLayer(part, Layer::Ui);
  ResizeManager::add(part, std::move(placement));
}

Ptr<Node> UIFaceManager::getUIElement(int id) {
  const auto found = parts().find(id);
  return found == parts().end() ? nullptr : found->second.node;
}

void UIFaceManager::setVisible(int id, bool visible) {
  if (const auto part = getUIElement(id)) part->setVisible(visible);
}

void UIFaceManager::setAllVisible(bool visible) {
  open_ = visible;
  for (const auto& [id, part] : parts()) {
    if (part.follows == Follows::Others) part.node->setVisible(visible);
  }
}

void UIFaceManager::show() { setAllVisible(true); }
void UIFaceManager::hide() { setAllVisible(false); }

void UIFaceManager::setChatAvailable(bool available) {
  chatAvailable_ = available;
  if (!getUIElement(UIFaceType::CHATTIP)) return;
  if (!available) NResponder::dispatch(ApplicationCMD::CHAT_SWITCH, false, false);
  setVisible(UIFaceType::CHATTIP, available);
  if (!available) NResponder::dispatch(ApplicationCMD::UI_MAINMENU_RESET, false);
}

void UIFaceManager::reset() {
  chatOpening = true;
  setChatAvailable(false);
  NResponder::dispatch(ApplicationCMD::HIDE_TUTORIAL);
}

void UIFaceManager::showWebPage(const WebPageOpening& page) {
  WindowManager::showWindow(WindowType::WINDOW_WEB_PAGE, page);
}
