// How many orders the player may still give in battles between the servers: summonses, and on the
// map of the war calls for the far army, too.
#pragma once

#include "game/common/model/BattleModelLocator.h"
#include "platform/display/Container.h"

class OfficialPanel final : public Container {
 public:
  enum class Orders { Summonses, AlsoFarArmy };
  explicit OfficialPanel(Orders orders) : orders_(orders) {}

 protected:
  void initialize() override;

 private:
  void addOrder(const char* icon, int BattleState::*count, float y);

  Orders orders_;
};
