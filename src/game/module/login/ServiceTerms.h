// The terms must be agreed to before anybody logs in; a touch on them opens their page.
#pragma once

#include "platform/display/Container.h"

class CheckBox;

class ServiceTerms : public Container {
 public:
  enum class Kind { Optional, Fixed };  // whether the tick can be taken away
  explicit ServiceTerms(Kind kind = Kind::Optional) : kind_(kind) {}

  bool checkIsAgree() const;  // says so when they aren't

 protected:
  void initialize() override;
  void enterStage() override;  // stands in the middle

 private:
  void openPage() const;

  Kind kind_;
  Ptr<CheckBox> box_;
};
