/*
 * Sends requests through the manager's socket and counts, for each message id, how many still wait
 * for an answer.
 */
#include "game/net/TCPService.h"

#include "framework/logger/Log.h"
#include "game/net/MessageManager.h"
#include "game/net/protocol/Wire.h"

namespace {

std::map<int, int>& unanswered() {
  static auto& requests = *new std::map<int, int>;
  return requests;
}

}  // namespace

bool TCPService::sendPackage(int id, const Writer& body) {
  MessageManager& manager = MessageManager::instance();
  if (!manager.connected()) {
    manager.lossConnect();
    return false;
  }
  if (!body.isWhole()) {
    Log::error(nullptr, "a field is too long to be sent: " + std::to_string(id));
    return false;
  }
  const bool isSent = manager.socket().sendPackage(id, body.bytes());
  if (isSent) ++unanswered()[id];
  return isSent;
}

bool TCPService::takeAnswer(int id) {
  // An unknown id gets an entry of zero here. A zero is not counted down, so the count never turns
  // negative.
  int& waiting = unanswered()[id];
  return waiting > 0 && waiting-- > 0;
}
