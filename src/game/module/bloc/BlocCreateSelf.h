// The player's own legion, or how to found one.
#pragma once

#include "game/component/GLabel.h"
#include "game/net/protocol/Bloc.h"

class BlocFace;
class Countdown;
class GButton;
class SimpleLabel;

inline constexpr Event<> BLOC_CHOSEN{"blocChosen"};  // the player wants to see who is in it

class BlocCreateSelf final : public Container {
 public:
  static constexpr Point SIZE{470, 172};

  void updateSelfData(const Ptr<BlocInfoData>& bloc);  // none: he may found one
  void clearPanel();                                   // until the server has told
  void setSelected(bool selected);

 protected:
  void initialize() override;

 private:
  void showPanel(const BlocGCMessage::GC_RESPONSE_PANEL& panel);
  void showPrice();
  void create();
  void dismiss();

  Ptr<BlocInfoData> bloc_;
  int gold_ = 0, freeAmount_ = 0, freeItemID_ = 0, freeItems_ = 0;
  Ptr<Container> founding_, founded_;
  Ptr<Node> selected_;
  Ptr<GLabel> desc_, withItem_;
  Ptr<SimpleLabel> price_, exp_;
  Ptr<BlocFace> face_;
  Ptr<Countdown> time_;
  Ptr<GButton> create_, dismiss_;
};
