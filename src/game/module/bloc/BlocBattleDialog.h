// The player's legion before its battle, and the banner that says that one has begun.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/net/protocol/Bloc.h"

class GProgressBar;
class MarchBanner;
class SimpleLabel;

class BlocBattleDialog final : public Dialog {
 public:
  BlocBattleDialog();

 protected:
  void initialize() override;
  void onOpen() override { BlocCGMessage::CG_DETAIL_BLOC(); }

 private:
  // Something to pay for, hidden until it can be had.
  Ptr<Container> offer(const char* picture, const char* key, float y, Ptr<GButton>& press,
                       Ptr<SimpleLabel>& price);
  void listen();
  void show(const Ptr<BlocDetailData>& detail, int recommend);
  void start(const Ptr<GButton>& pressed, int type);

  Ptr<BlocDetailData> detail_;
  Ptr<SimpleLabel> exp_, price_, morale_, troops_, inspirePrice_, refillPrice_;
  Ptr<GProgressBar> heros_;
  Ptr<Container> inspiring_, refilling_;
  Ptr<GButton> inspire_, refill_, quick_, defence_;
  Ptr<Node> best_;
};

class BlocAlertWindow final : public TextureWindow {
 protected:
  void initialize() override;
  void onOpen() override;

 private:
  Ptr<MarchBanner> march_;
};
