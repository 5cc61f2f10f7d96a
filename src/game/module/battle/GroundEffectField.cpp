#include "game/module/battle/GroundEffectField.h"

#include <algorithm>

#include "framework/animation/PartAnimationPlayer.h"
#include "game/common/resource/ResourceManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/constant/BattleType.h"

namespace {

// Three times the same picture beside each other, as soon as it is there.
class GroundEffectItem final : public Container {
 public:
  GroundEffectItem(int skill, bool isLeft) : skill_(skill), isLeft_(isLeft) {}

 protected:
  void initialize() override {
    ResourceManager::loadPacket(scope(), ResourcePath::getSkillRes(skill_),
                                [this](const auto& packet) { show(packet); });
  }

 private:
  void show(const Ptr<TexturePacket>& packet) {
    constexpr Point LEFT[] = {{-185, -175}, {-65, -120}, {60, -55}},
                    RIGHT[] = {{-175, -190}, {-55, -120}, {70, -55}};
    const auto animation = std::dynamic_pointer_cast<AnimationPacket>(packet);
    if (!animation) return;
    packet_ = packet;
    for (const Point& place : isLeft_ ? LEFT : RIGHT) {
      add(make<PartAnimationPlayer>(animation->textureAtlas, animation->animationXML), place)
          ->playAnimation("R");
    }
  }

  const int skill_;
  const bool isLeft_;
  Ptr<TexturePacket> packet_;
};

int skillOf(int type) {
  if (type == BattleType::ACTION_PITFALL) return 218;
  return type == BattleType::ACTION_BAZHENGTU ? 221 : 0;
}

}  // namespace

void GroundEffectField::playEffect(int type, bool isLeft) {
  const int skill = skillOf(type);
  if (skill == 0 || effects_.contains(type)) return;
  effects_[type] = add(make<GroundEffectItem>(skill, isLeft), {55, 95});
}

void GroundEffectField::clearEffect(int type) {
  std::erase_if(effects_, [type](const auto& effect) {
    if (type != ALL && type != effect.first) return false;
    effect.second->removeFromParent();
    return true;
  });
}

void GroundEffectField::show(const std::vector<int>& types, bool isLeft) {
  std::vector<int> gone;
  for (const auto& [type, effect] : effects_) {
    if (std::ranges::find(types, type) == types.end()) gone.push_back(type);
  }
  for (const int type : gone) clearEffect(type);
  for (const int type : types) playEffect(type, isLeft);
}
