// The last lines of a chat, the newest at the bottom. Links in them lead into battles, private talk
// and other windows.
#pragma once

#include "game/component/RichTextArea.h"

class ChatTextArea : public RichTextArea {
 public:
  ChatTextArea(Point size, std::size_t maxMsgCount = 1, std::function<void()> onTextLink = nullptr)
      : RichTextArea(size), most_(maxMsgCount), onTextLink_(std::move(onTextLink)) {}

  void appendMsg(const std::string& msg);  // with markup; seen at once while it is on the stage
  void appendMsgs(const std::vector<std::string>& msgs);  // at one go
  void updateMsgView();
  void clearMessage();

 protected:
  void initialize() override;

  virtual void leaveLineUp();  // before a link leads elsewhere

 private:
  void follow(const std::string& link);

  std::size_t most_;
  std::function<void()> onTextLink_;
  std::vector<std::string> msgs_;
};

// The one for Android devices whose fonts are set by the newer layout.
class ChatTextAreaTLF final : public ChatTextArea {
 public:
  using ChatTextArea::ChatTextArea;

 protected:
  void initialize() override;
  void leaveLineUp() override {}
};
