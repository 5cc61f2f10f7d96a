// How a battle ended, what it cost, and what it has brought.
#pragma once

#include "game/component/window/TextureWindow.h"
#include "game/net/protocol/Dialogue.h"
#include "game/net/protocol/Shared.h"

class GIcon;
class GLabel;
class Talker;

class BattleEnd final : public TextureWindow {
 public:
  BattleEnd() { setTextures("battle", "5", Memory::GivenBack); }

 protected:
  void initialize() override;
  void onOpen() override;

 private:
  struct Reward {
    Ptr<Container> row;
    Ptr<Picture> light, icon;
    Ptr<GLabel> amount;
  };

  Ptr<Picture> centred(const std::string& texture);
  Ptr<GLabel> figure(const char* captionKey, float y, Color color);
  List<BonusInfoData> spoils() const;
  void showRewards(const List<BonusInfoData>& won);
  void arrive(bool hasWon);
  void cheer();  // a taken city is a moment of its own
  std::string extras(const List<BonusInfoData>& shown) const;
  void confirm();
  void talk(const List<DialogueStepInfoData>& steps);

  Ptr<GIcon> portrait_;
  Ptr<Picture> rays_, won_, lost_, taken_, spoils_;
  Ptr<GLabel> kills_, enemy_, enemyLoss_, ownLoss_, prompt_, extras_;
  Reward rewards_[3];
  Scope answer_;  // the dialogue after a lost stage
  Ptr<Talker> talker_;
};
