// What a tip shows. It fades in and out, and lets touches through, so that the next touch anywhere
// takes it away.
#pragma once

#include "game/component/window/Window.h"

class GIcon;
class GLabel;
class Menu;
class Picture;

class TipRenderer : public Window {
 public:
  TipRenderer() {
    setOpeningEffect(Effect::Fade);
    setTouchable(false);
  }
};

// A text on a panel as large as it needs.
class SimpleTipRenderer : public TipRenderer {
 public:
  explicit SimpleTipRenderer(float maxWidth = 400) : maxWidth_(maxWidth) {}

 protected:
  void initialize() override;
  void onData() override;

 private:
  float maxWidth_;
  Ptr<Picture> back_;
  Ptr<GLabel> text_;
};

// A picture, by its address, in the middle of the darkened stage.
class ImageTipRenderer : public TipRenderer {
 protected:
  void initialize() override;
  void onData() override;
  void onResize() override;

 private:
  Ptr<GIcon> picture_;
};

// The menus that open out of another one: four in a row, or one below the other.
class MenuTipRenderer : public TipRenderer {
 public:
  enum class Rows { OfFour, OfOne };
  explicit MenuTipRenderer(Rows rows) : rows_(rows) { setTouchable(true); }

 protected:
  void initialize() override;
  void onData() override;  // a list of menus

 private:
  Rows rows_;
  Ptr<Picture> back_;
  std::vector<Ptr<Menu>> menus_;
};
