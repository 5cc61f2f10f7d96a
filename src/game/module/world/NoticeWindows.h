// What a hero on the map has to say: something happens in his city, or the clouds have lifted.
#pragma once

#include "game/component/window/TextureWindow.h"

class RandomEventContentBase;

class RandomEventWindow final : public TextureWindow {
 public:
  RandomEventWindow() { setTextures("world", "7", Memory::GivenBack); }

 protected:
  void initialize() override;
  void onData() override;
  void onResize() override;

 private:
  void closeWhenOver();

  Ptr<Container> content_;
  Ptr<GIcon> hero_;
  Ptr<Node> close_;
  Ptr<RandomEventContentBase> panel_;
};

class FogFinishWindow final : public TextureWindow {
 public:
  FogFinishWindow() { setTextures("world", "7", Memory::GivenBack); }

 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  Ptr<Container> notice_;
};
