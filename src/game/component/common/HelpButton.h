// A small button that opens a box beside it with help: texts that the server keeps, or those that
// came with the window's data.
//
//   help_ = add(make<HelpButton>(localText("Commerce.commercehelpTitle")), {860, 12});
//   help_->setLines(desc);
#pragma once

#include "game/component/common/Panels.h"

class HelpButton : public Container {
 public:
  enum class Box { Right, Left };

  HelpButton(int helpID, std::string title, Box side = Box::Right)
      : helpID_(helpID), side_(side), sections_{{std::move(title), {}}} {}
  explicit HelpButton(std::string title = {}, Box side = Box::Left)
      : HelpButton(0, std::move(title), side) {}

  void setLines(std::vector<std::string> lines);          // below its title
  void setSections(std::vector<HelpBox::Section> texts);  // several titles

  // CHANGED tells when the box opens or closes, and PICKED when the player did it.
  bool isOpen() const { return box_->visible(); }
  void open();
  void close();

  HelpBox& helpBox() { return *box_; }

 protected:
  void initialize() override;

 private:
  void toggle();
  void read();  // until a touch elsewhere, or Escape

  int helpID_;
  Box side_;
  std::vector<HelpBox::Section> sections_;
  Ptr<HelpBox> box_;
  Scope asking_;
  Ptr<Owner> reader_;
};
