// The letters of one kind. All tabs show the same mailbox.
#pragma once

#include "game/component/GList.h"
#include "game/component/window/Dialog.h"
#include "game/module/mail/MailBox.h"

class MailContentRead;
class MailContentWrite;

// One row of the list, which shows sender, time, title and whether the letter is unread.
class MailRender final : public GListItemRenderer<MailInfoData> {
 protected:
  void initialize() override;
  void show(MailInfoData* mail) override;

 private:
  Ptr<GLabel> sender_, title_;
  Ptr<Picture> state_;
};

// The constructor is protected: a window of this sort is made only through a type that fixes the
// kind, as the three below do.
class MailTabWindow : public TabWindow {
 protected:
  explicit MailTabWindow(int mailType) : mailType_(mailType) {}
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  // The panel must be read_ or write_, as it is compared by address; another one would hide both.
  void turnTo(const Node& panel);
  int placeOf(const std::string& uuid) const;
  void choose(int place);  // and bring it into sight
  void fill();
  void read();
  void deleteAll();

  // Set once by the constructor; it picks the letters in MailBox::of().
  int mailType_;
  std::string seen_;  // the letter that the player has come to
  Ptr<GList<MailRender>> mails_;
  Ptr<GButton> deleteAll_;
  Ptr<MailContentRead> read_;
  Ptr<MailContentWrite> write_;
};

struct MailWindowGM final : MailTabWindow {
  MailWindowGM() : MailTabWindow(MailType::GM) {}
};
struct MailWindowSys final : MailTabWindow {
  MailWindowSys() : MailTabWindow(MailType::SYSTEM) {}
};
struct MailWindowPlayer final : MailTabWindow {
  MailWindowPlayer() : MailTabWindow(MailType::PLAYER) {}
};
