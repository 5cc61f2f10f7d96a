// Where a page of the web can't be shown: its address, and a button for the player's browser.
#pragma once

#include "game/component/GLabel.h"

class WebAddress final : public Container {
 public:
  explicit WebAddress(float width) : width_(width) {}
  void setAddress(const std::string& url);

 protected:
  void initialize() override;

 private:
  float width_;
  Ptr<GLabel> address_;
};
