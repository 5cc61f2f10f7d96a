#include "game/common/model/ChatModelLocator.h"

void ChatHandler::GC_CHAT_MSG(const ChatGCMessage::GC_CHAT_MSG& said) {
  ChatModelLocator::instance().addChatMessage({said.content, said.fromRoleName, said.fromRoleUUID,
                                               said.scope, said.toRoleName, said.toRoleUUID},
                                              said.extraInfo);
}
