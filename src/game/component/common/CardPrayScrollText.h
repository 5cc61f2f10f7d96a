// The last lines of news, the newest below as in a chat, or on top.
#pragma once

#include <deque>

#include "game/component/common/ScrollText.h"

class CardPrayScrollText final : public ScrollText {
 public:
  enum class Mode { Chat, Message };

  explicit CardPrayScrollText(Point size, const char* style = "black-22",
                              std::size_t maxMsgCount = 15, Mode mode = Mode::Chat)
      : ScrollText(size, style, {.color = rgb(0xffffff)}), most_(maxMsgCount), mode_(mode) {}

  void appendMsg(const std::string& message);                  // with markup
  void setMessages(const std::vector<std::string>& messages);  // in the place of all, oldest first
  void clear() { setMessages({}); }

 private:
  void keep(const std::string& message);
  void updateMsgView();

  std::size_t most_;
  Mode mode_;
  std::deque<std::string> messages_;  // as they are shown
};
