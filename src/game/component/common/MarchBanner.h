// An army that rides to war through a band of light, behind the words that announce it.
//
//   march_ = add(make<MarchBanner>(Point{900, 220}, image("jt-wz")), {0, 80});
//   march_->ride(whileShown(), 5s);
#pragma once

#include "platform/core/Clock.h"
#include "platform/display/Container.h"

class TexturePacket;

class MarchBanner final : public Container {
 public:
  MarchBanner(Point size, Ptr<Node> words) : size_(size), words_(std::move(words)) {}

  void ride(Scope& scope, Time duration);  // once from the left to the right

 protected:
  void initialize() override;

 private:
  void join(const TexturePacket& packet, Point place, int step);
  void moveTo(float front);

  const Point size_;
  const Ptr<Node> words_;
  Ptr<Container> column_;
};
