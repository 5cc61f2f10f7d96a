// What a tip shows. It fades in and out, and lets touches through, so that the next touch anywhere
// takes it away.
#pragma once

#include "game/component/window/Window.h"
#include "platform/text/Typesetter.h"

class GIcon;
class GLabel;
class Menu;
class Picture;

class BaseTipRenderer : public Window {
 public:
  BaseTipRenderer() {
    setOpeningEffect(Effect::Fade);
    setTouchable(false);
  }
};

// A text on a panel that is as wide as it needs, up to its size, and grows with the highest one.
class SimpleTipRenderer : public BaseTipRenderer {
 public:
  explicit SimpleTipRenderer(Point size = {400, 50}, Point offset = {}, Align align = Align::Left)
      : size_(size), offset_(offset), align_(align), height_(size.y) {}

 protected:
  void initialize() override;
  void onData() override;  // a text with markup

 private:
  Point size_, offset_;
  Align align_;
  float height_;
  Ptr<Picture> back_;
  Ptr<GLabel> text_;
};

// A picture, by its address or its texture; in the middle of the darkened stage if there is that.
class ImageTipRenderer : public BaseTipRenderer {
 public:
  enum class Around { Bare, Dark };
  explicit ImageTipRenderer(Around around = Around::Bare) : around_(around) {}

 protected:
  void initialize() override;
  void onData() override;
  void onResize() override;

 private:
  Around around_;
  Ptr<GIcon> picture_;
};

// The menus that open out of another one, four in a row below it.
class MenuTipRenderer : public BaseTipRenderer {
 public:
  MenuTipRenderer() : MenuTipRenderer({{315, 80}, {5, 5}, 4, "upArrow", {140, -10}}) {}

 protected:
  struct Look {
    Point size, first;  // of the panel; where the first menu stands
    int columns;
    const char* arrow;
    Point arrowPlace;
  };
  explicit MenuTipRenderer(const Look& look) : look_(look) { setTouchable(true); }

  void initialize() override;
  void onData() override;  // a list of menus

 private:
  Look look_;
  Ptr<Picture> back_;
  std::vector<Ptr<Menu>> menus_;
};

// One below the other, beside it.
class KakaoMenuTipRenderer final : public MenuTipRenderer {
 public:
  KakaoMenuTipRenderer() : MenuTipRenderer({{108, 182}, {13, 5}, 1, "leftArrow", {-10, 120}}) {}
};
