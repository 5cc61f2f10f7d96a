#include "game/common/model/ChatModelLocator.h"

void ChatHandler::GC_CHAT_MSG(const std::string& content, const std::string& fromRoleName,
                              const Long& fromRoleUUID, int scope, const std::string& toRoleName,
                              const Long& toRoleUUID, const std::string& extraInfo) {
  ChatModelLocator::instance().addChatMessage(
      {content, fromRoleName, fromRoleUUID, scope, toRoleName, toRoleUUID}, extraInfo);
}
