// The summonses of officials and friends, on the maps between the servers.
#pragma once

#include "platform/display/Container.h"

class TokenMenus final : public Container {
 protected:
  void initialize() override;
};
