// One of the buildings of the main city, with its name on a plaque.
#pragma once

#include "game/component/GIcon.h"

class AreaBuilding final : public Container {
 public:
  // The plaque lies above all buildings, and comes and goes with its own.
  AreaBuilding(int type, Ptr<Node> sign) : type_(type), sign_(std::move(sign)) {}

  static Ptr<const Texture> getTextureByType(int type);

  // What is touched, and what the tutorial points at.
  const Ptr<PixelImage>& picture() const { return picture_; }

  void setVisible(bool visible) override;

 protected:
  void initialize() override;

 private:
  int type_;
  Ptr<Node> sign_;
  Ptr<PixelImage> picture_;
};
