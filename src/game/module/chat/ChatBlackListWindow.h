// Whom the player doesn't want to hear.
#pragma once

#include "game/common/model/ChatModelLocator.h"
#include "game/component/GList.h"
#include "game/component/window/Dialog.h"

class GIcon;
class NativeText;

// A name with a tick box. The tick follows the selection of the list, so the row keeps no state of
// its own.
class ChatBlackRender final : public GListItemRenderer<std::string> {
 public:
  void setSelected(bool selected) override;

 protected:
  void initialize() override;
  void show(const std::string* name) override;

 private:
  Ptr<GLabel> name_;
  Ptr<Node> check_;
};

class ChatBlackListWindow final : public Dialog {
 public:
  ChatBlackListWindow();

 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  // Copies share the same list and label, as both are held by Ptr. That lets handlers capture a
  // column by value.
  struct Column {
    Ptr<GList<ChatBlackRender>> list;
    Ptr<GLabel> nobody;  // seen while it is empty
  };
  using Move = void (ChatModelLocator::*)(const ChatModelLocator::Names&);
  Column addColumn(const char* title, const char* nobody, float x);
  // The button calls move on the chat model with the names ticked in from.
  void addMove(const char* key, float x, const Column& from, Move move);
  void confirm();

  Ptr<NativeText> input_;
  Column recent_, blocked_;
  // Holds the search for a typed name, and is ended by the first answer or by closing the window.
  Scope search_;
};
