#include "game/component/common/CardPrayScrollText.h"

void CardPrayScrollText::appendMsg(const std::string& message) {
  keep(message);
  updateMsgView();
}

void CardPrayScrollText::setMessages(const std::vector<std::string>& messages) {
  messages_.clear();
  for (const std::string& message : messages) keep(message);
  updateMsgView();
}

void CardPrayScrollText::keep(const std::string& message) {
  if (mode_ == Mode::Chat) {
    messages_.push_back(message);
    if (messages_.size() > most_) messages_.pop_front();
  } else {
    messages_.push_front(message);
    if (messages_.size() > most_) messages_.pop_back();
  }
}

void CardPrayScrollText::updateMsgView() {
  std::string all;
  for (const std::string& message : messages_) all += (all.empty() ? "" : "<br>") + message;
  setText(all);
  if (mode_ == Mode::Chat) setScrollPosition(scrollLimit());
}
