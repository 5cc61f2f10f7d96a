// A framed box with a title and a close button: the base of most small windows.
#pragma once

#include "game/component/window/TextureWindow.h"

class GButton;
class GLabel;

class Dialog : public TextureWindow {
 public:
  explicit Dialog(std::string title = {}, Point size = {544, 377})
      : title_(std::move(title)), size_(size) {}

  void setTitle(const std::string& title);
  const std::string& title() const { return title_; }

 protected:
  void initialize() override;
  void onOpen() override;
  virtual void closeDialog() { hide(); }  // what the close button does

  Point size() const { return size_; }
  Ptr<Node> background;
  Ptr<GButton> closeBtn;

 private:
  std::string title_;
  Point size_;
  Ptr<GLabel> titleLabel_;
};

// A page of a window group, or a panel.
class TabWindow : public TextureWindow {
 protected:
  void initialize() override;

  float offsetX = 0;  // set before the first showing
};

// A page of the material windows, with what the player has at its top.
class MaterialWindow : public TabWindow {
 protected:
  void made() override { setTextures(std::vector<std::string>{}, "1000"); }
  void initialize() override;
  virtual void initHead();
};
