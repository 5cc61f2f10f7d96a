// Who holds the country's offices, and what is left today of their privileges.
#pragma once

#include "game/component/common/Table.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Official.h"

class EverydayPrivilegeWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;

 private:
  Ptr<Table<PrivilegeInfoData>> offices_;
};
