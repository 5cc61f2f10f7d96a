// The workshop in which adornments are composed, carved and taken apart.
#pragma once

#include "game/component/item/ItemChoice.h"
#include "game/component/window/Dialog.h"
#include "game/module/adorn/AdornItems.h"
#include "game/net/protocol/Adorn.h"
#include "platform/core/OncePerTurn.h"

class AdornComposePanel;
class AdornDeComposePanel;
class HelpButton;
class NpcTalker;

class AdornWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void makeHead();
  void makeWorkshop();
  void requestAdornFactory(const AdornGCMessage::GC_REQUEST_ADORN_FACTORY& factory);
  void forget();
  void showTab();
  void changed();
  void fill();
  void updateBaseAdorns();
  void updateAdornStorage();
  void showBase();
  void showStored();

  Ptr<GLabel> level_;
  Ptr<GButton> blueprint_, build_;
  Ptr<HelpButton> help_;
  Ptr<NpcTalker> adviser_;
  Ptr<Container> workshop_;  // once it is built
  Ptr<GList<AdornTabRender>> tabs_;
  Ptr<GList<AdornItemRender>> bases_;
  Ptr<GList<AdornSmallItemRender>> storage_;
  Ptr<AdornComposePanel> compose_;
  Ptr<AdornDeComposePanel> panel_;
  ItemChoice base_{ItemChoice::Gone::ToFirst}, stored_{ItemChoice::Gone::ToFirst};
  OncePerTurn refill_{[this] { fill(); }};
};
