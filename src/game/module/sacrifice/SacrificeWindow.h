// Offerings, which pay back in goods and sometimes many times over.
#pragma once

#include "game/component/GList.h"
#include "game/component/window/MaterialWindow.h"
#include "game/net/protocol/Material.h"

class CheckBox;
class SacrificeRender;

class SacrificeWindow final : public MaterialWindow {
 public:
  static constexpr std::size_t SACRIFICE_SHOW_LENGTH = 5;
  static inline int LeftFreeTimes = 0;
  static inline bool TenTimeSacrifice = false;  // the box is ticked

 protected:
  void initialize() override;
  void onOpen() override { MaterialCGMessage::CG_REQUEST_SACRIFICE_LIST(); }
  void onClose() override;

 private:
  void fill(const List<SacrificeModeInfoData>& modes, int leftFreeTimes, int totalFreeTimes);
  void offered(const MaterialGCMessage::GC_SACRIFICE_RESULT& result);
  void showFreeTimes(int left, int total);
  void refresh();

  Ptr<GList<SacrificeRender>> modes_;
  Ptr<CheckBox> ten_;
  Ptr<GLabel> free_;
};
