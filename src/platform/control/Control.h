// A node that arranges its own parts. Sizes are right at once: whoever reads one makes it lay out.
#pragma once

#include "platform/display/Container.h"

// On everything that has a value: every real change, by code too, and only those made by the
// player.
inline constexpr Event<> CHANGED{"changed"};
inline constexpr Event<> PICKED{"picked"};

class Control : public Container {
 public:
  void setWidth(float width) override;
  void setHeight(float height) override;
  Rect content() const override;

  bool isEnabled() const { return enabled_ && holds_ == 0; }
  void setEnabled(bool enabled);

  // Off until each hold is released, however often it is enabled meanwhile.
  void hold();
  void release();

  // Lays out now what would else wait for the next frame.
  void validate() const;
  static void validateAll();

  // What gives controls their looks: without a name as they are made, then by the first style name
  // that it knows. It tells whether it does.
  using Dresser = std::function<bool(Control&, const std::string& styleName)>;
  static void setDresser(Dresser dresser);
  void addStyleName(const std::string& name);

 protected:
  void made() override;
  static constexpr float NATURAL = -1;

  // Places the parts and returns the size. A wish is NATURAL where nobody has set one.
  virtual Point arrange(Point wish) = 0;
  virtual void arranged() {}  // after each layout
  virtual void enabledChanged() {}
  void invalidate();
  Ptr<Node> hitInside(Point own) override;  // its whole rectangle counts
  void enterStage() override;

 private:
  void change(bool enabled, int holds);

  Point wish_{NATURAL, NATURAL}, size_;
  int holds_ = 0;
  bool enabled_ = true, valid_ = false, queued_ = false, styled_ = false;
};
