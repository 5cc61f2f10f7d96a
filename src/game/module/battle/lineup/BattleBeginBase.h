// Both sides before a battle: the player puts his heroes in order, lets some rest, and goes.
//
// Each kind of battle is this frame with buttons and words of its own.
#pragma once

#include "game/common/battle/LineUp.h"
#include "game/component/GLabel.h"
#include "game/component/window/TextureWindow.h"
#include "game/net/protocol/Shared.h"
#include "platform/core/Sequence.h"

class BattleBeginItem;
class GButton;
class SimpleLabel;

class BattleBeginBase : public TextureWindow {
 public:
  BattleBeginBase() { setTextures("battle", "5", Memory::GivenBack); }

 protected:
  void initialize() override;
  void onOpen() override;
  void onResize() override;

  virtual void initComponents() = 0;  // the kind's own buttons
  virtual void setData();             // at each opening

  enum class Row { Own, Opponent };
  Ptr<GButton> addButton(Row row, const std::string& texture, Point position,
                         std::function<void()> react);
  void makeHeader();  // the arena's two values and its help
  void showHeader(const std::string& first, const std::string& second);

  void fillHeros(const List<UserHeroData>& heros);
  void fillOpponents(Row row, const List<BattleRoleInfoData>& roles);
  void setCanMove(bool can);
  bool canMove() const { return canMove_; }
  List<Long> chosen() const { return lineUp_.chosen(); }
  void tellNobody();

  Ptr<GLabel> titleLabel;
  Ptr<Container> titleBar, costGroup, attackGroup, defanceGroup;

 private:
  void makeRow(Row row);
  void showCosts();
  void showSlots();
  int placeOf(const BattleBeginItem& item) const;
  void drag(BattleBeginItem& item, Touch& touch);
  void makeRoom(int from, int to);
  Sequence arrive();

  LineUp lineUp_;
  List<UserHeroData> heros_;  // who was there to choose from
  bool canMove_ = true, isArriving_ = false;
  const BattleBeginItem* dragged_ = nullptr;
  float grip_ = 0;  // where the finger holds the dragged hero
  Ptr<BattleBeginItem> own_[LineUp::SLOTS], opponents_[LineUp::SLOTS];
  Ptr<Picture> terrain_;
  Ptr<Container> costs_;
  Ptr<GLabel> description_;
  Ptr<Node> titleGround_, versus_, help_;
  Ptr<SimpleLabel> header_[2];
};
