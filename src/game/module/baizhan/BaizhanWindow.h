// The player's rage opens the way to three enemy leaders, for a time.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/net/protocol/Intention.h"

class BaizhanItemInfo;
class Countdown;
class Picture;
class SimpleLabel;

class BaizhanWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onData() override;
  void onClose() override;

 private:
  using Told = IntentionGCMessage::GC_ANGER_CHOP_INTENTION;
  static constexpr int TARGETS = 3;

  void makeAnger();
  void makeWait();
  void initData(const Told& told);
  void updateProgressBar(int anger, int whole);
  void showTargets(const List<ChopBriefInfoData>& targets);
  void showWait(const Told& told);

  Ptr<Countdown> time_, waitTime_;
  Ptr<GButton> help_, speedUp_;
  Ptr<GLabel> level_, anger_, full_;
  Ptr<Picture> bar_, glow_;
  Ptr<SimpleLabel> speedUpPrice_, skipPrice_;
  Ptr<Container> wait_;
  Ptr<BaizhanItemInfo> targets_[TARGETS];
};
