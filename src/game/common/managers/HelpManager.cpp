/*
 * Keeps help texts by id for the whole run. A request for unknown texts waits in the entry until
 * showHelpMessage brings the answer.
 */
#include "game/common/managers/HelpManager.h"

#include <map>

#include "game/net/protocol/Common.h"

namespace {

struct Help {
  // Optional, so that an empty answer still counts as known.
  std::optional<HelpManager::Texts> texts;
  Callbacks<HelpManager::Texts> waiting;
};

std::map<int, Help>& helps() {
  static auto& helps = *new std::map<int, Help>;
  return helps;
}

}  // namespace

void HelpManager::callHelpMessage(Scope& scope, int id, std::function<void(const Texts&)> onTexts) {
  Help& help = helps()[id];
  if (help.texts) return onTexts(*help.texts);
  help.waiting.add(scope, std::move(onTexts));
  CommonCGMessage::CG_GET_HELP_INFO(id);
}

void HelpManager::showHelpMessage(int id, const Texts& texts) {
  // Stored before the call, so a waiter that asks again is served at once.
  helps()[id].texts = texts;
  helps()[id].waiting.call(texts);
}
