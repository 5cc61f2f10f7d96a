// Celebrates a suit that was just forged.
#pragma once

#include "game/component/window/TextureWindow.h"
#include "game/net/protocol/Item.h"

class GIcon;
class GLabel;

class SuitCompositionAnimation final : public TextureWindow {
 public:
  static inline bool needAnimation = false;  // from a forge until the first suit comes
  static void checkSuitAnimation(const Ptr<CommonItem>& item);
  static void listen();

 protected:
  void initialize() override;
  void onData() override;
  void onClose() override;

 private:
  void celebrate();

  Ptr<Node> light_;
  Ptr<GIcon> picture_;
  Ptr<GLabel> text_;
};
