// Packs of gifts that the server has granted.
#pragma once

#include "game/component/GList.h"
#include "game/component/window/Dialog.h"
#include "game/module/rewards/GiftRender.h"

class GiftWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void fill(const List<PrizeInfoData>& prizes);

  // The rows hold only a reference to this map. onClose() empties the list but leaves these
  // entries for the next opening.
  GiftRender::Awaited awaited_;
  Ptr<GList<GiftRender>> gifts_;
  Ptr<Container> more_;
};
