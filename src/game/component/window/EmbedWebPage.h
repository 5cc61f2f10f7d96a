// A page of the web. Where none can be shown inside the game, its address stands here instead, with
// a button for the player's browser and a field for the address where that one ended up.
#pragma once

#include "game/component/window/Dialog.h"

class TextInput;
class WebAddress;
class WebPage;

class EmbedWebPage : public Dialog {
 public:
  EmbedWebPage();

  void follow(const std::string& url);  // the page has moved on to another address

 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;
  void onResize() override;

 private:
  Rect place() const;  // of the page, in pixels
  void showAddress();
  void showPage();

  Ptr<WebPage> page_;
  Ptr<Container> panel_, way_;  // back from the browser, for pages that somebody follows
  std::string url_;
  Ptr<WebAddress> address_;
  Ptr<TextInput> location_;
};
