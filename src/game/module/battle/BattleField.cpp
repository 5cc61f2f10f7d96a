#include "game/module/battle/BattleField.h"

#include "game/common/managers/SoundManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/module/battle/Character.h"
#include "game/module/battle/GroundEffectField.h"
#include "platform/motion/Tween.h"

namespace {

constexpr std::size_t FIRST_ONES = 5;
constexpr Time RUN = 1200ms, FOLLOW = 1s;
constexpr float GAP = 90, OFFSET = 45, HALF_TROOP = 260;

}  // namespace

void BattleField::initialize() {
  ground_ = add(make<GroundEffectField>());
  troops_ = add(make<Container>());
}

// The line runs away from the enemy, down on the left and up on the right.
Point BattleField::slot(std::size_t place) const {
  const auto step = static_cast<float>(place + 1);
  const Point at{OFFSET + GAP * step, OFFSET + GAP / 2 * step};
  return isLeft_ ? Point{-at.x, at.y} : Point{at.x, -at.y};
}

Point BattleField::placeInFight(std::size_t place) const {
  return place == 0 ? Point{} : slot(place - 1);
}

Ptr<Character> BattleField::front() const {
  return characters_.empty() ? nullptr : characters_.front();
}

Ptr<Character> BattleField::find(const HeroSoldierData* troop) const {
  const auto found = std::ranges::find(characters_, troop,
                                       [](const auto& each) { return each->soldierData.get(); });
  return found == characters_.end() ? nullptr : *found;
}

void BattleField::match(const BattleSide& side) {
  std::vector<Ptr<Character>> shown;
  const std::size_t most = std::min(side.soldiers.size(), BattleSide::SLOTS);
  // Who comes into a battle that goes on finds the first ones fighting.
  const bool isFighting =
      characters_.empty() && most > 0 && side.front()->soldierHp < side.front()->soldierMaxHp;
  for (std::size_t place = 0; place < most; ++place) {
    const auto& troop = side.soldiers[place];
    auto character = find(troop.get());
    if (!character) {
      const auto hero = side.hero(troop->heroUUID);
      if (!hero) continue;
      character = make<Character>(isLeft_, hero, troop);
      character->setPosition(isFighting ? placeInFight(place) : slot(place));
      // Whoever stands lower on the screen covers the one above him.
      troops_->insert(character, isLeft_ ? troops_->children().size() : 0);
    }
    character->setRemain(troop->soldierHp);  // also after rounds that nobody saw
    shown.push_back(character);
  }
  for (const auto& character : characters_) {
    if (std::ranges::find(shown, character) == shown.end()) character->leaveField();
  }
  characters_ = std::move(shown);
  showFigures();
  if (front() && front()->soldierData == side.skillSoldier) front()->recallSkillIcon();
}

void BattleField::showFigures() {
  const auto width = static_cast<float>(StageManager::stageLayoutWidth);
  for (std::size_t place = 0; place < characters_.size(); ++place) {
    const float at = x() + placeInFight(place).x;
    if (at > -HALF_TROOP && at < width + HALF_TROOP) characters_[place]->formation().load();
  }
}

void BattleField::clear() {
  leaving_.end();
  characters_.clear();
  troops_->removeAll();
  ground_->clearEffect();
}

bool BattleField::isReady() const {
  for (std::size_t i = 0; i < std::min(FIRST_ONES, characters_.size()); ++i) {
    if (!characters_[i]->formation().isReady()) return false;
  }
  return true;
}

int BattleField::shot() const { return front() ? front()->formation().shot() : 0; }

void BattleField::playAnimation(const char* name, int loops, Who who) {
  for (const auto& character : characters_) {
    character->playAnimation(name, loops);
    if (who == Who::Front) return;
  }
}

void BattleField::playHurt(int row) {
  const auto place = static_cast<std::size_t>(row);
  if (place < characters_.size()) characters_[place]->playAnimation("Hurt", 1);
}

Sequence BattleField::runToAttrackPoint() {
  const auto first = front();
  if (!first) co_return;
  first->setProgressVisible(true);
  if (first->position() == Point{}) co_return;
  if (first->formation().isRiding()) SoundModelLocator::playSound(SoundType::SOUND_CAVALRY);
  first->raiseIcons(RUN);
  playAnimation("Run", 0, Who::All);
  for (std::size_t i = 0; i < characters_.size(); ++i) {
    const Point to = placeInFight(i);
    tween(*characters_[i], {.x = to.x, .y = to.y}, i == 0 ? RUN : FOLLOW, {.ease = Ease::linear});
  }
  co_await after(RUN);
  playAnimation("Idle", 0, Who::All);
}

void BattleField::show(const BattleLoss& loss) {
  if (const auto character = find(loss.soldier.get())) character->setLose(loss);
}

void BattleField::setAttack(int result) {
  if (front()) front()->setAttack(result);
}

void BattleField::playDie(const List<HeroSoldierData>& fallen) {
  const auto victor = front();
  for (const auto& troop : fallen) {
    const auto character = find(troop.get());
    if (!character) continue;
    std::erase(characters_, character);
    character->leaveField();
  }
  showFigures();
  if (!victor || victor != front()) return;
  victor->playAnimation("Win", 1);
  victor->recallSkillIcon();
}

void BattleField::playBigHitEffect(int row, const std::string& effect) {
  const auto place = static_cast<std::size_t>(row);
  if (place < characters_.size()) characters_[place]->playSkillEffect(effect, Character::Role::Hit);
}

void BattleField::playCollicion(int result) {
  if (const auto fighter = front()) fighter->playCollicion(result);
}

bool BattleField::isDecidedByGround(int result) const {
  const auto fighter = front();
  return fighter && fighter->isDecidedByGround(result);
}
void BattleField::showSkillIcon() {
  if (front()) front()->showSkillIcon();
}
void BattleField::lunge() {
  if (front()) front()->formation().lunge();
}
void BattleField::setGroundEffects(const std::vector<int>& types) { ground_->show(types, isLeft_); }
