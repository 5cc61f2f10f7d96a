// What players and the system say.
#pragma once

#include <deque>
#include <functional>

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

class ChatModelLocator : public ModelStoreable {
 public:
  static ChatModelLocator& instance() { return singleton<ChatModelLocator>(); }
  ChatModelLocator();

  using Names = std::vector<std::string>;
  Names blackList;       // whom the player doesn't want to hear
  Names chatPlayerList;  // who has spoken in this run, the first first
  void addBlackList(const Names& names);
  void removeBlackList(const Names& names);
  bool isInBlackList(const std::string& name) const;

  // The last ones, for whoever opens the chat later.
  static constexpr std::size_t MAX_CHATLINE = 15;
  std::deque<ChatLine> lines, worldLines, privateLines;

  // Asks for a player by his name. An id of 0 means that there is none; nothing comes if the link
  // is lost, or nobody answers in time.
  using Found = std::function<void(const Long& id, const std::string& name)>;
  void findPlayer(Scope& asker, const std::string& name, Found found);

  struct SentLine {
    std::string time, content;
  };
  std::vector<SentLine> chatSendList;  // what the player said in this run, the oldest first
  void addChatSendMessage(const std::string& content);
  std::string getChatSendMessage(int index) const;  // -1 is the newest, and it goes round

  // Whether it has words that swindlers use.
  static bool checkInvalid(const std::string& content);

  // `extraInfo` is JSON with the speaker's country, title and rank.
  void addChatMessage(ChatLine line, const std::string& extraInfo = {});

  void load(const nlohmann::json& data) override;
  void save(nlohmann::json& data) const override;

 private:
  void remember(const ChatLine& line);

  struct Search {
    std::string name;
    Ptr<Callback<const Long&, const std::string&>> found;
  };
  void answer(const Long& id, const std::string& name);
  std::deque<Search> asked_;  // in the order of the answers
  Scope life_;
};

struct ChatUtils {
  static std::string formatMessage(ChatLine line);  // as markup, with links to the speakers

  // What a player said, as markup: he may colour it, and link to battles, players and places. All
  // else is text, and never looks like a second line.
  static std::string withKnownTags(const std::string& said);
};
