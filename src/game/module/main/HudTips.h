// Small news on the main screen: the latest chat line, announcements, the quest, the activity.
#pragma once

#include <deque>

#include "game/component/common/Countdown.h"
#include "game/net/protocol/Activity.h"
#include "game/net/protocol/Quest.h"
#include "platform/core/Sequence.h"

struct ChatLine;

class ChatTip final : public Container {
 public:
  void setVisible(bool visible) override;  // as far as there is a chat, and room for it

 protected:
  void initialize() override;

 private:
  void updateMsg(const ChatLine& line);
  void place();
  Ptr<Node> ground_;
  Ptr<GLabel> text_;
  float width_ = 0;
};

class Announce final : public Container {
 protected:
  void initialize() override;

 private:
  void announce(const std::string& text);
  Sequence play();

  std::deque<std::string> texts_;
  bool playing_ = false;
};

class QuestTip final : public Container {
 public:
  static constexpr float WIDTH = 161;

  void setVisible(bool visible) override;
  void setWidth(float width) override;  // the title keeps inside
  void checkAvailAble();                // for the screen that is shown

 protected:
  void initialize() override;

 private:
  void updateQuest(const List<QuestInfoData>& quests);
  void follow();

  Ptr<QuestInfoData> quest_;
  Ptr<Node> ground_;
  Ptr<GLabel> title_;
  Scope jump_;
  bool availAble_ = false;
};

class ActivityTip final : public Container {
 public:
  static constexpr float WIDTH = 116;

  void setVisible(bool visible) override;
  void setWidth(float width) override;
  void checkAvailAble();

 protected:
  void initialize() override;

 private:
  void updateActivity(const List<ActivityInfoData>& activities);

  Ptr<ActivityInfoData> activity_;
  Ptr<Node> ground_, award_;
  Ptr<GLabel> name_;
  Ptr<Countdown> time_;
  bool availAble_ = false;
};
