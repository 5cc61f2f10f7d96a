// The servers to choose from: those played on before, and all that are open.
#pragma once

#include "game/component/GList.h"
#include "game/component/window/Dialog.h"

class ServerItem;

class ServerDialog final : public Dialog {
 public:
  ServerDialog();

 protected:
  void initialize() override;
  void onOpen() override;

 private:
  Ptr<GList<ServerItem>> addServers(const std::string& heading, float height);

  Ptr<GList<ServerItem>> recent_, all_;
};
