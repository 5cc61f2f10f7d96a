// What the small windows share that show one card above the others.
#pragma once

#include "game/component/window/TextureWindow.h"
#include "game/net/protocol/Cardhero.h"

// What a prayer brought, or what is to be sold.
struct CardOpening {
  enum class Kind { New, Grown, Sold, Sale } kind;
  Ptr<CardHeroData> card;
  bool hasExtra = false;
  std::function<void()> onClosed = nullptr;  // however it is closed
};

class CardPopWindow : public TextureWindow {
 public:
  CardPopWindow() { setTextures("card", "5100", Memory::GivenBack); }

 protected:
  static constexpr Point SIZE{429, 562};

  void initialize() override;
  void onClose() override;
  void addClose();  // at its corner

  std::function<void()> onClosed;
};
