// How many wait behind a button, in its upper right corner. Nothing is there for none.
//
//   mails_ = badge(*mail_);
//   mails_->setCount(3);
#pragma once

#include "platform/display/Container.h"

class GLabel;

class Badge final : public Container {
 public:
  void setCount(int count);

 protected:
  void initialize() override;

 private:
  Ptr<GLabel> count_;
};

Ptr<Badge> badge(Container& button);
