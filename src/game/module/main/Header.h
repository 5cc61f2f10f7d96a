// The player's name, country, level and experience, and what he owns.
#pragma once

#include "game/component/common/Menu.h"

class GProgressBar;

class Header final : public Container {
 protected:
  void initialize() override;

 private:
  void layout();
  void showExperience();
  void showCountry();

  Ptr<Container> left_, right_;
  Ptr<Picture> middle_, country_;
  Ptr<GProgressBar> experience_;
};
