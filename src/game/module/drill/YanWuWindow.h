// The drill field: drills earn experience for the player and for the hero who teaches.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/net/protocol/Yanwu.h"

class Button;
class GButton;
class GIcon;
class GLabel;
class GProgressBar;
class HelpButton;
class HeroIcon;
class SimpleLabel;
class TexturePacket;

class YanWuWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void makeField();
  void makeTeacher();
  void makeFigures();
  void makeDrills();
  void gcYanWuPanel(const YanwuGCMessage::GC_YAN_WU_PANEL& panel);
  void gcYanWuBouns(const YanwuGCMessage::GC_YAN_WU_BOUNS& bonus);
  void showTeacher(const YanwuGCMessage::GC_YAN_WU_PANEL& panel);
  void showDrills(const YanwuGCMessage::GC_YAN_WU_PANEL& panel);
  void showFencers(const TexturePacket& packet);
  void upgrade();

  // The level from the last panel, or 1 before any has come. Only gcYanWuPanel writes it.
  int level_ = 1;
  Ptr<GIcon> ground_;
  // Each is shown or hidden as a whole: the figures by the help, the lock and the drills by the
  // panel.
  Ptr<Container> fencers_, locked_, drills_;
  Ptr<HelpButton> help_;
  Ptr<GLabel> name_, lockedUntil_, prompt_, bonus_;
  Ptr<HeroIcon> teacher_;
  Ptr<SimpleLabel> today_, free_, experience_, price_;
  Ptr<GProgressBar> morale_;
  Ptr<GButton> upgrade_, blueprint_, drill_, goldDrill_;
  // Takes the place of drills_ once the day's drills are used up. Only its visibility changes
  // later, so a plain Node is enough.
  Ptr<Node> done_;
};
