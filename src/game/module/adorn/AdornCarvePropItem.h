// A row of the carving dialog: a property that can be kept as it is, or one that isn't there yet.
#pragma once

#include "game/module/adorn/UtilsAdorn.h"
#include "platform/display/Container.h"

class CheckBox;
class GButton;
class SimpleLabel;

class AdornCarvePropItem final : public Container {
 public:
  static constexpr Point SIZE{633, 42};

  void setProperty(const AdornProperty& property);  // active
  void setInactive(int next);                       // the row that its button asks for
  void hide();

  const Ptr<CheckBox>& lock() const { return lock_; }
  const Ptr<GButton>& activation() const { return activate_; }
  int next() const { return next_; }
  bool isLocked() const;
  bool getIsMaxValue() const { return isMaxValue_; }

 protected:
  void initialize() override;

 private:
  void free();

  Ptr<SimpleLabel> property_;
  Ptr<CheckBox> lock_;
  Ptr<GButton> activate_;
  int next_ = -1;
  bool isMaxValue_ = false;
};
