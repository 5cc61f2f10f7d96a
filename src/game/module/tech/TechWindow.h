// What can be researched, step by step, and for how long.
#pragma once

#include "game/component/GList.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Technology.h"

class TechItem;

class TechWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onData() override;
  void onOpen() override { TechnologyCGMessage::CG_REQUEST_TECHNOLOGY_LIST(); }
  void onClose() override;

 private:
  void fill(const List<TechnologyInfoData>& technologies);
  void choose();

  Ptr<GList<TechItem>> technologies_;
};
