// One star of a hero's map: what it gives, what it costs, and the button that lights it. Any touch
// but one on a button closes it.
#pragma once

#include "game/component/window/TextureWindow.h"
#include "game/net/protocol/Herostar.h"

class GButton;
class GLabel;
class SimpleLabel;

struct StarPointOpening {
  int hero = 0, point = 0;
};

class HeroStarPanel final : public TextureWindow {
 public:
  HeroStarPanel() { setTextures("jiangxing", "5003", Memory::GivenBack); }

 protected:
  void initialize() override;
  void onData() override;

 private:
  void fill(const HerostarGCMessage::GC_REQUEST_STAR_INFO& star);

  StarPointOpening shown_;
  Ptr<Container> content_;
  Ptr<GLabel> name_, state_;
  Ptr<SimpleLabel> gift_, luck_, spirit_;
  Ptr<Node> lock_;
  Ptr<GButton> light_;
};
