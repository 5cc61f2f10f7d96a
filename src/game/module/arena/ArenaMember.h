// Whom the player may challenge, how often yet, and how long he has to wait.
#pragma once

#include "game/component/GList.h"
#include "game/net/protocol/Arena.h"

class GButton;
class GLabel;

class ArenaMember final : public Container {
 public:
  static constexpr Point SIZE{544, 188};

  void updateInfo(bool freeChallenge, int challengeLeft, int challengeTimeLeft,
                  const List<ArenaMemberInfoData>& members);

 protected:
  void initialize() override;

 private:
  class ArenaMemberRender;

  void showWait(int seconds);
  void choose(const ArenaMemberInfoData& member);

  bool isFree_ = false;
  int left_ = 0;
  Scope waiting_;
  Ptr<GButton> endWait_;
  Ptr<GLabel> time_, count_;
  Ptr<GList<ArenaMemberRender>> members_;
};
