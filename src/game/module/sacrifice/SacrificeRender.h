// One kind of offering: its picture, its price, and what it has brought.
#pragma once

#include "game/component/GList.h"
#include "game/component/common/Answer.h"
#include "game/net/protocol/Material.h"

class GButton;
class GIcon;
class GLabel;
class Movie;
class Picture;

class SacrificeRender final : public GListItemRenderer<SacrificeModeInfoData> {
 protected:
  void initialize() override;
  void show(SacrificeModeInfoData* mode) override;

 private:
  void offer();
  void offered(const MaterialGCMessage::GC_SACRIFICE_RESULT& result);
  void tellHarvest();
  bool isFree(int times) const;

  int waitsFor_ = 0;  // the mode that was offered
  Waiting burning_;
  MaterialGCMessage::GC_SACRIFICE_RESULT result_;
  Ptr<Picture> picture_;
  Ptr<GLabel> cost_;
  Ptr<GButton> start_;
  Ptr<Node> veil_;
  Ptr<Movie> flames_;
};
