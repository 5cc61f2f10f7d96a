// A view as large as the stage, with smaller ones in it that take each other's place.
#pragma once

#include "game/component/window/TextureWindow.h"
#include "game/component/window/ViewNavigator.h"

class Screen : public TextureWindow {
 public:
  Screen();
  ViewNavigator& views();
  void letGo() override;

 protected:
  template <typename View>
  void registView(int viewID, Anchor anchor = Anchor::Center) {
    views().registView<View>(viewID, Placement{.anchor = anchor});
  }

  void validate() override;

 private:
  Ptr<ViewNavigator> views_;
};
