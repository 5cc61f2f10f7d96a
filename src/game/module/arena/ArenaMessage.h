// How the player's latest fights in the arena ended.
#pragma once

#include "game/component/GList.h"

class ArenaMessage final : public Container {
 public:
  static constexpr float WIDTH = 620;

  void updateInfo(const std::vector<std::string>& messages);

 protected:
  void initialize() override;

 private:
  class MessageRender;

  Ptr<GList<MessageRender>> messages_;
};
