// The tree with its fruit, which hangs in thirteen places.
#pragma once

#include "game/net/protocol/Wire.h"
#include "platform/display/Container.h"
#include "platform/display/Picture.h"

class MoneyTree final : public Container {
 public:
  enum class Change { Shown, Seen };  // only while it is seen, fruit grows and falls
  void setFruits(const List<int>& fruits, Change change);
  void water();  // it rains, and the tree shivers

 protected:
  void initialize() override;

 private:
  static constexpr std::size_t LENGHT = 13;
  void grow(std::size_t cell, Change change);
  void drop(std::size_t cell, Change change);

  Ptr<Picture> tree_;
  std::array<std::vector<Ptr<Picture>>, LENGHT> fruits_;
};
