// Where players talk: in their country, to the whole world, and with one another.
//
// It lies beneath all windows, so that a question or a window that opens is seen above it.
#pragma once

#include "game/common/model/ChatModelLocator.h"
#include "platform/display/Container.h"
#include "platform/text/Keyboard.h"

class ChatDialogPrivateName;
class ChatTextArea;
class GButton;
class GLabel;
class NativeText;
class SimpleLabel;
class TabBar;

class ChatWindow final : public Container {
 public:
  void show();
  void hide(bool showChattip);

 protected:
  void initialize() override;

 private:
  enum Channel { Country, World, Private, Blocked };
  void addTabs(bool isAbroad);
  int tabOf(Channel channel) const;
  void markTab();
  void leave();
  void picked();
  void changeScope(Channel channel);
  void placeField();
  void fill();
  void beginAnew();
  void heard(const ChatLine& line);
  void showCollected();
  void find(const std::string& name);
  void stopFinding();
  void askName();
  void forgetTarget();
  void pressed(const KeyPress& press);
  void send();
  void say(std::string text, int scope, const std::string& name = {}, const Long& id = {});
  void takeBackIfRefused(const std::string& text);
  void sayToWorld();

  Channel channel_ = Country;
  std::vector<Channel> channels_;  // as the tabs show them
  Ptr<Container> panel_;
  Ptr<ChatDialogPrivateName> nameDialog_;
  Ptr<TabBar> tabs_;
  Ptr<ChatTextArea> lines_;
  Ptr<NativeText> input_;
  Ptr<GLabel> target_, closed_, quiet_;
  Ptr<SimpleLabel> price_;
  Ptr<GButton> send_;
  std::string privateName_;
  Long privateID_;
  std::vector<std::string> collected_;  // since the last frame
  int history_ = 0;
  bool shown_ = false, finding_ = false;
  Scope search_, collecting_, fading_, unheard_;
};
