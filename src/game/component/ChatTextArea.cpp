#include "game/component/ChatTextArea.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/FontManager.h"
#include "game/common/managers/JumpManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Common.h"
#include "platform/data/Text.h"
#include "platform/data/Utf8.h"
#include "platform/text/RichEditing.h"

namespace {

// Whatever colours and links it has still end with it.
std::string shortened(const std::string& msg) {
  constexpr std::size_t LONGEST = 1000;
  if (msg.size() <= LONGEST) return msg;
  RichText text = readMarkup(msg);
  const std::size_t kept = cutToUtf16(text.text, LONGEST).size();
  replaceText(text, kept, text.text.size() - kept, {});
  return writeMarkup(text);
}

}  // namespace

void ChatTextArea::initialize() {
  RichTextArea::initialize();
  setDefaultTextFormat(
      {.font = FontManager::FONT_NAME_BLACK30(), .size = 30, .color = ColorUtil::WHITE});
  setMultiline(most_ > 1);
  on(LINK, this, &ChatTextArea::follow);
}

void ChatTextArea::appendMsg(const std::string& msg) { appendMsgs({msg}); }

void ChatTextArea::appendMsgs(const std::vector<std::string>& msgs) {
  for (const auto& msg : msgs) msgs_.push_back(shortened(msg));
  if (msgs_.size() > most_) {
    msgs_.erase(msgs_.begin(), msgs_.end() - static_cast<std::ptrdiff_t>(most_));
  }
  if (isOnStage()) updateMsgView();
}

void ChatTextArea::updateMsgView() {
  std::string all;
  for (const auto& msg : msgs_) all += msg + "\n";
  if (!all.empty()) all.pop_back();
  setRichText(all);
  showEnd();
}

void ChatTextArea::clearMessage() {
  msgs_.clear();
  updateMsgView();
}

void ChatTextArea::follow(const std::string& link) {
  const std::string target = unescapedAddress(link);
  auto parts = split(target, '|');
  if (parts.front() == "privatechat") {
    const auto name = target.find('|');
    NResponder::dispatch(ApplicationCMD::TEXT_LINK_ACTION, "privatechat",
                         name == std::string::npos ? "" : target.substr(name + 1));
  } else if (parts.front() == "battle" && parts.size() >= 3) {
    NResponder::dispatch(ApplicationCMD::BATTLE_RETURN);
    parts.resize(std::max<std::size_t>(parts.size(), 4));
    CommonCGMessage::CG_JOIN_BATTLE(integerOf(parts[1]), integerOf(parts[3]), integerOf(parts[2]));
    if (onTextLink_) onTextLink_();
    NResponder::dispatch(ApplicationCMD::CHAT_SWITCH, false, true);
  } else if (parts.front() == "jump") {
    leaveLineUp();
    parts.erase(parts.begin());
    JumpManager::jump(parts);
    NResponder::dispatch(ApplicationCMD::CHAT_SWITCH, false, true);
  }
}

void ChatTextArea::leaveLineUp() {
  if (WindowManager::isOpen(WindowType::WINDOW_BATTLE_BEGIN)) {
    WindowManager::hideWindow(WindowType::WINDOW_BATTLE_BEGIN);
  }
}

void ChatTextAreaTLF::initialize() {
  ChatTextArea::initialize();
  setDefaultTextFormat({.font = FontManager::FONT_NAME_BLACK30(),
                        .size = 30,
                        .color = rgb(0xf0e1b6),
                        .leading = 10});
  setMultiline(true);
}
