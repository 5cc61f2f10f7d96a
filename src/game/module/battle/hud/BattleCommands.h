// What the player can order during a battle. Its kind decides what is there.
#pragma once

#include "game/component/common/Badge.h"
#include "game/component/common/Countdown.h"

class BattleAssist;

class BattleCommands final : public Container {
 public:
  void show();  // for the battle that has begun

 protected:
  void initialize() override;

 private:
  void makeOrders();
  void makeAuto();
  void makeTokens();
  void place();
  void closeGaps();
  void showFarArmy();
  void showBloc();
  void showTokens(int count);
  void showHelp();
  void retreat();
  void rush();
  void publishToken();
  template <typename React>
  Ptr<GButton> command(const char* textKey, React react);

  Ptr<Node> back_;
  Ptr<Container> row_, tokens_;
  Ptr<GButton> return_, retreat_, help_, rush_, farArmy_, bloc_, auto_, personalToken_,
      officialToken_;
  Ptr<Countdown> helpTime_;
  Ptr<Badge> tokenCount_;
  Ptr<BattleAssist> assist_;
};
