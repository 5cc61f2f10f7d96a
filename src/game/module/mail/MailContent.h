// A letter that is read, and one that is written.
#pragma once

#include "game/component/GLabel.h"
#include "game/net/protocol/Mail.h"

class GButton;
class NativeText;
class NpcTalker;
class ScrollText;

inline constexpr Event<Ptr<MailInfoData>> MAIL_WRITE{"mailWrite"};  // an answer, or a new one
inline constexpr Event<> MAIL_RETURN{"mailReturn"};

class MailContentRead final : public Container {
 public:
  void setData(const Ptr<MailInfoData>& mail);  // none: empty

 protected:
  void initialize() override;

 private:
  Ptr<MailInfoData> mail_;
  Ptr<Container> letter_;
  Ptr<NpcTalker> adviser_;  // where there is none
  Ptr<GLabel> name_, title_;
  Ptr<ScrollText> content_;
  Ptr<GButton> delete_, write_, reply_;
};

class MailContentWrite final : public Container {
 public:
  void setData(const Ptr<MailInfoData>& answered);  // none: a new one, or what was begun
  void saveCache();                                 // a new letter waits until it is gone on with
  void rescue();                                    // so does an answer, when the link was cut
  void clearCache();

 protected:
  void initialize() override;

 private:
  struct Letter {
    std::string name, title, content;
  };
  Letter letter() const;
  void show(const Letter& letter);
  void send();
  void answered(int resultCode, const std::string& resultMsg);
  void setTaking(bool takes);

  bool isNew_ = true, isUnderWay_ = false;
  Letter cache_;
  Long writer_;  // the role that it is of
  Ptr<NativeText> name_, title_, content_;
  Ptr<GButton> send_, return_;
  Scope sending_;
};
