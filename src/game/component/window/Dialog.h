// A framed dialog with a title and a close button: the base of most small windows.
#pragma once

#include "game/component/window/TextureWindow.h"

class GButton;
class GLabel;
class Picture;

class Dialog : public TextureWindow {
 public:
  explicit Dialog(std::string title = {}, float width = 544, float height = 377)
      : title_(std::move(title)), size_{width, height} {}

  void setTitle(const std::string& title);

 protected:
  void initialize() override;
  virtual void closeDialog() { hide(); }

  Ptr<Picture> background;
  Ptr<GButton> closeBtn;
  void setDialogSize(Point size) { size_ = size; }  // before its content is made
  float dialogWidth() const { return size_.x; }
  float dialogHeight() const { return size_.y; }

 private:
  std::string title_;
  Point size_;
  Ptr<GLabel> titleLabel_;
  Ptr<Picture> titleGround_;  // none without a title
};

// A page of a group: it has no frame of its own.
class TabWindow : public TextureWindow {
 protected:
  void initialize() override { setX(x() + offsetX); }

  float offsetX = 0;
};
