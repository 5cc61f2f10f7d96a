// A picture that explains a step, at its side or corner of the screen.
#pragma once

#include <string>

#include "game/common/managers/ResizeManager.h"

class GIcon;

class TutorialGraphics : public Owner {
 public:
  // The picture's id, its anchor from 1 to 9, and how far from there: "9,9,-20,-20".
  explicit TutorialGraphics(const std::string& source);
  ~TutorialGraphics() override { hide(); }

  void showGraphics();
  void hide();

 private:
  std::string imageID_;
  Placement place_;
  Ptr<GIcon> picture_;
};
