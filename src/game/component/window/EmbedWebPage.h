// A page of the web. Where none can be shown inside the game, its address stands here, with a
// button for the player's browser and a field for the address where that one ended up.
#pragma once

#include "game/component/window/Dialog.h"

class TextInput;

class EmbedWebPage : public Dialog {
 public:
  EmbedWebPage();

  void follow(const std::string& url);  // the page has moved on to another address

 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  std::string url_;
  Ptr<GLabel> address_;
  Ptr<TextInput> location_;
};
