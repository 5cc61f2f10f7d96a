#include "game/common/managers/TipManager.h"

#include "framework/logger/Log.h"
#include "game/common/model/AlertModelLocator.h"
#include "platform/device/Device.h"

namespace {

Ptr<TipManager::View>& shown() {
  static auto& view = *new Ptr<TipManager::View>;
  return view;
}

// Nothing appears while the game is in the background.
void show(const std::string& text, std::function<void(TipManager::View&)> call) {
  static Scope& waiting = *new Scope;
  Device::whenActive(waiting, [text, call = std::move(call)] {
    if (const auto view = shown()) return call(*view);
    Log::fatal("TipManager", "too early to say", text);
  });
}

}  // namespace

void TipManager::setView(Ptr<View> view) { shown() = std::move(view); }

bool TipManager::alert(int alertID, const std::string& text, AlertButton accept, AlertButton refuse,
                       Refuse hasRefuse, Window window) {
  const bool wanted =
      alertID == AlertType::ALERT_ERROR || AlertModelLocator::instance().getState(alertID);
  if (!wanted) return false;
  const AlertRequest request{alertID, text, std::move(accept), std::move(refuse),
                             hasRefuse == Refuse::Offered};
  show(text, [=](View& view) { view.alert(request, window); });
  return true;
}

void TipManager::bubble(const std::string& text, const Ptr<Node>& target, BubbleArgs args,
                        std::function<void()> onComplete) {
  show(text, [=](View& view) { view.bubble(text, target, args, onComplete); });
}

void TipManager::tip(const std::string& text, Time delay) {
  show(text, [=](View& view) { view.tip(text, delay); });
}
