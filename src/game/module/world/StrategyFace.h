// The stratagems that the player's advisers offer.
#pragma once

#include "game/common/world/WorldMediator.h"
#include "game/component/GList.h"
#include "game/net/protocol/Buff.h"

class Countdown;
class GButton;
class GLabel;

// One adviser's stratagem, or an invitation to hire one more.
class CivilItem : public GListItemRenderer<CivilOfficialData> {
 public:
  explicit CivilItem(WorldMediator& mediator) : mediator_(mediator) {}
  static std::string clockOf(const CivilOfficialData& civil);

 protected:
  void initialize() override;
  void show(CivilOfficialData* civil) override;

 private:
  void showReady(bool isReady);
  void use();

  WorldMediator& mediator_;
  Ptr<GButton> button_;
  Ptr<GLabel> name_, desc_, lifeTime_, cdTime_;
  Ptr<Countdown> wait_;
  Ptr<Container> content_;
};

class StrategyFace : public Container {
 public:
  explicit StrategyFace(WorldMediator& mediator) : mediator_(mediator) {}
  void open();  // asks the server, if something has changed

 protected:
  void initialize() override;

 private:
  void civilHeroListHandler(const List<CivilOfficialData>& civils);
  void wait(int buffTmplId, bool begins);

  WorldMediator& mediator_;
  Ptr<GList<CivilItem>> rows_;
};
