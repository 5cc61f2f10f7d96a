// A picture with a question, which only somebody who is there can answer in time.
#pragma once

#include "game/component/window/Dialog.h"

class GIcon;

class SecurityWindow final : public Dialog {
 public:
  SecurityWindow();

 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;
  void onData() override;

 private:
  Ptr<GIcon> picture_;
  Scope decoding_;  // of the latest question
};
