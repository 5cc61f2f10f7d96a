#include "game/net/TCPService.h"

#include "framework/logger/Log.h"
#include "game/net/MessageManager.h"
#include "game/net/protocol/Wire.h"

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
  return manager.socket().sendPackage(id, body.bytes());
}
