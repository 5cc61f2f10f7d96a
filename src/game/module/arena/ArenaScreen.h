// The arena: the player's rank and its reward, his latest fights, and whom he may challenge.
#pragma once

#include "game/component/window/Screen.h"
#include "game/net/protocol/Arena.h"

class ArenaMember;
class ArenaMessage;
class ArenaRank;
class GIcon;
class Picture;

class ArenaScreen final : public Screen {
 protected:
  void initialize() override;
  void onResize() override;

 private:
  void makeHead();
  void updatePanel(const ArenaGCMessage::GC_ARENA_PANEL& panel);

  int grade_ = 0;  // the list on which the player stands
  Ptr<GIcon> character_, opponent_;
  Ptr<Node> band_, help_;
  Ptr<Container> corner_;
  Ptr<Picture> badge_;
  Ptr<ArenaRank> rank_;
  Ptr<ArenaMessage> messages_;
  Ptr<ArenaMember> members_;
};
