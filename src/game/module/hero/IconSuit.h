// The set that a hero wears, in place of his six pieces of gear. It shines while it is seen.
#pragma once

#include "platform/display/Container.h"

class GIcon;

class IconSuit final : public Container {
 public:
  void setSource(const std::string& url);  // none: nothing is seen

 protected:
  void initialize() override;

 private:
  Ptr<GIcon> picture_;
};
