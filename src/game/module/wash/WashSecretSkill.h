// The skill that only some red and purple gear has, and the way to win it back.
#pragma once

#include "game/net/protocol/Item.h"
#include "platform/display/Container.h"

class GButton;
class GLabel;
struct UserHeroData;

class WashSecretSkill final : public Container {
 public:
  explicit WashSecretSkill(Point size) : size_(size) {}

  void setItem(const Ptr<CommonItem>& item);
  void setHero(Ptr<UserHeroData> hero) { hero_ = std::move(hero); }

  static std::string describe(const AttrDescSpecData& skill, int topLevel);

 protected:
  void initialize() override;

 private:
  void restore();

  Point size_;
  Ptr<CommonItem> item_;
  Ptr<UserHeroData> hero_;
  Ptr<GLabel> name_, value_, tip_;
  Ptr<GButton> restore_;
};
