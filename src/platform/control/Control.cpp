#include "platform/control/Control.h"

#include "platform/core/Report.h"
#include "platform/display/Stage.h"

namespace {

std::vector<std::weak_ptr<Owner>>& waiting() {
  static std::vector<std::weak_ptr<Owner>> controls;
  return controls;
}

Control::Dresser& dresser() {
  static auto& dresser = *new Control::Dresser;
  return dresser;
}

}  // namespace

void Control::setDresser(Dresser wished) { dresser() = std::move(wished); }

void Control::made() {
  initialize();
  if (dresser()) dresser()(*this, {});
}

void Control::addStyleName(const std::string& name) {
  if (!styled_ && dresser()) styled_ = dresser()(*this, name);
}

void Control::setWidth(float width) {
  if (std::exchange(wish_.x, width) != width) invalidate();
}

void Control::setHeight(float height) {
  if (std::exchange(wish_.y, height) != height) invalidate();
}

void Control::setEnabled(bool enabled) { change(enabled, holds_); }
void Control::hold() { change(enabled_, holds_ + 1); }
void Control::release() { change(enabled_, holds_ - 1); }

void Control::change(bool enabled, int holds) {
  const bool before = isEnabled();
  enabled_ = enabled;
  holds_ = holds;
  if (before == isEnabled()) return;
  invalidate();
  enabledChanged();
}

Rect Control::content() const {
  validate();
  return {0, 0, size_.x, size_.y};
}

void Control::invalidate() {
  valid_ = false;
  changed();
  if (!isOnStage() || std::exchange(queued_, true)) return;
  waiting().push_back(weak_from_this());
}

Ptr<Node> Control::hitInside(Point own) {
  const auto part = isEnabled() ? Container::hitInside(own) : nullptr;
  return part ? part : Node::hitInside(own);
}

void Control::enterStage() {
  if (!valid_) invalidate();
  Container::enterStage();
  if (!valid_) invalidate();
}

void Control::validate() const {
  if (valid_) return;
  auto& self = const_cast<Control&>(*this);  // what others see doesn't depend on when this runs
  self.valid_ = true;
  self.size_ = self.arrange(wish_);
  self.changed();
  self.arranged();
}

void Control::validateAll() {
  for (int round = 0; round < 100 && !waiting().empty(); ++round) {  // layouts may ask for others
    for (const auto& known : std::exchange(waiting(), {})) {
      const auto control = std::static_pointer_cast<Control>(known.lock());
      if (!control) continue;
      control->queued_ = false;
      guarded([&] { control->validate(); });
    }
  }
}
