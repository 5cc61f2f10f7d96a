// The workshop in which adornments are composed, carved and taken apart.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/module/adorn/AdornItems.h"
#include "game/net/protocol/Adorn.h"

class AdornComposePanel;
class AdornDeComposePanel;
class HelpButton;

class AdornWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  // The item that a list has on show, and where it lay.
  struct Choice {
    std::string uuid;
    int place = 0;
  };

  void makeHead();
  void makeWorkshop();
  void requestAdornFactory(const AdornGCMessage::GC_REQUEST_ADORN_FACTORY& factory);
  void showTab();
  void changed();
  void updateBaseAdorns();
  void updateAdornStorage();
  template <typename Row>
  void refill(GList<Row>& list, List<CommonItem> items, std::size_t cells, const Choice& choice);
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
  Choice base_, stored_;
  Scope filling_;
};
