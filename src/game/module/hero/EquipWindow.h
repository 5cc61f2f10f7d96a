// What a hero wears at each place, and what he could wear there instead.
#pragma once

#include "game/component/window/Window.h"
#include "game/module/hero/HeroEquipItem.h"
#include "platform/core/OncePerTurn.h"

class EquipCache;
class EquipCommonItem;
class EquipDescPanel;
class EquipTabItem;
class GButton;
class NpcTalker;

struct EquipOpening {
  Ptr<UserHeroData> hero;
  int position = 1;
};

class EquipWindow final : public Window {
 protected:
  void initialize() override;
  void onData() override;
  void onClose() override;

 private:
  void fill();
  void showPlace();

  Ptr<UserHeroData> hero_;
  int position_ = 1;                        // of the open tab
  std::string worn_;                        // the piece there, by its id
  OncePerTurn refill_{[this] { fill(); }};  // a move is told in several messages
  Ptr<EquipCache> cache_;
  Ptr<GList<EquipTabItem>> places_;
  Ptr<GList<EquipCommonItem>> gear_;
  Ptr<EquipDescPanel> panel_;
  Ptr<NpcTalker> adviser_;
  Ptr<GButton> shop_;
};
