// The banner that celebrates a new level. It leaves by itself.
#pragma once

#include "game/component/GLabel.h"
#include "game/net/protocol/Shared.h"

class GLvUp : public Container {
 public:
  static void listen();  // shows it whenever the server tells of a new level

  void updateView(int newLevel, const List<BonusInfoData>& bonuses, int extraBonusLevelTip,
                  const std::string& tip);

 protected:
  void initialize() override;
  void leaveStage() override;

 private:
  void place();
  void appear();
  void celebrate();

  Ptr<Node> band_, rays_, title_;
  Ptr<Container> light_, number_;
  Ptr<GLabel> level_, rewards_[2], extra_;
  Ptr<Owner> reader_;  // as long as he has time
};
