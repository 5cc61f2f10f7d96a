// Asks with whom the player wants to talk.
#pragma once

#include "platform/display/Container.h"

class NativeText;

inline constexpr Event<std::string> NAME_CONFIRMED{"nameConfirmed"};
inline constexpr Event<> NAME_CANCELLED{"nameCancelled"};

class ChatDialogPrivateName final : public Container {
 public:
  void ask();  // again: what stands there stays

 protected:
  void initialize() override;

 private:
  Ptr<NativeText> name_;
};
