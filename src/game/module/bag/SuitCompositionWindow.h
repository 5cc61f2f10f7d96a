// What a suit is made of, and the button that forges it.
#pragma once

#include "game/component/GList.h"
#include "game/component/window/Window.h"
#include "game/net/protocol/Item.h"

class GButton;
class GIcon;
class GLabel;
class ScrollArea;
class SuitCompositionRender;

class SuitCompositionWindow final : public Window {
 protected:
  void initialize() override;
  void onData() override;

 private:
  void showEffects(const List<AttrDescBaseData>& effects);
  void forge();

  int recipeIndex_ = -1;
  std::string recipe_;  // its id, since another item may come to lie in its cell
  Ptr<GIcon> picture_;
  Ptr<GLabel> name_, effects_[2];
  Ptr<GList<SuitCompositionRender>> pieces_;
  Ptr<GButton> forge_;
};
