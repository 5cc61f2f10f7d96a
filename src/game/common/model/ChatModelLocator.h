// What players and the system say.
#pragma once

#include "framework/util/SingletonFactory.h"
#include "game/net/protocol/Chat.h"

namespace ChatScope {
inline constexpr int PRIVATE = 1, COUNTRY = 2, WORLD = 4, SYSTEM = 8;
}

struct ChatLine {
  std::string content, fromRoleName = {};
  Long fromRoleUUID = {};  // 0 is the server
  int scope = 0;
  std::string toRoleName = {};
  Long toRoleUUID = {};
  int countryId = 0;
  bool showForce = false;  // whatever the player has switched off
  std::string title = {};
  int king = 0;
};

namespace ApplicationCMD {
inline constexpr Event<ChatLine> GC_CHAT_MSG{"ApplicationCMD_GC_CHAT_MSG"};
}

class ChatModelLocator : public Model {
 public:
  static ChatModelLocator& instance() { return singleton<ChatModelLocator>(); }

  struct SentLine {
    std::string time, content;
  };
  std::vector<SentLine> chatSendList;  // what the player said in this run, the oldest first

  // `extraInfo` is JSON with the speaker's country, title and rank.
  void addChatMessage(ChatLine line, const std::string& extraInfo = {});
};

struct ChatUtils {
  static std::string formatMessage(const ChatLine& line);  // as markup, with links to the speakers
};
