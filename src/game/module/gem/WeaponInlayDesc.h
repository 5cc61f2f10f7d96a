// The gem that is to be set into a weapon. TRIGGERED tells that the player wants it there.
#pragma once

#include "game/net/protocol/Item.h"
#include "platform/display/Container.h"

class GButton;
class GLabel;
class GProgressBar;
class GemCell;
class NpcTalker;
class ScrollText;
class Showcase;

class WeaponInlayDesc final : public Container {
 public:
  static constexpr Point SIZE{480, 446};

  void setData(const Ptr<CommonItem>& gem);  // or none, when there is no gem at all
  const CommonItem& gem() const { return gem_; }

 protected:
  void initialize() override;

 private:
  CommonItem gem_;  // as the player sees it
  Ptr<NpcTalker> adviser_;
  Ptr<Container> content_, progress_;
  Ptr<Showcase> showcase_;
  Ptr<GemCell> cell_;
  Ptr<GLabel> count_;
  Ptr<ScrollText> desc_;
  Ptr<GProgressBar> experience_;
};
