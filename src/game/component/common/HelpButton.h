// A small button that opens a box beside it with the help texts that the server keeps.
#pragma once

#include "game/component/common/Panels.h"

class HelpButton : public Container {
 public:
  enum class Box { Right, Left };

  HelpButton(int helpID, std::string title, Box side = Box::Right)
      : helpID_(helpID), title_(std::move(title)), side_(side) {}

  HelpBox& helpBox() { return *box_; }

 protected:
  void initialize() override;

 private:
  int helpID_;
  std::string title_;
  Box side_;
  Ptr<HelpBox> box_;
  Scope asking_;
};
