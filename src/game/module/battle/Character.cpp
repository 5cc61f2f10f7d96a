#include "game/module/battle/Character.h"

#include "framework/animation/FrameMoviePlayer.h"
#include "framework/animation/PartAnimationPlayer.h"
#include "framework/model/Data.h"
#include "game/common/battle/BattleTactic.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/resource/ResourceManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/GLabel.h"
#include "game/component/GProgressBar.h"
#include "game/component/core/StyleWather.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"
#include "platform/core/Loop.h"
#include "platform/data/Text.h"
#include "platform/display/Mask.h"
#include "platform/motion/Tween.h"

namespace {

using namespace BattleType;

constexpr int GROUPS = 3, FOOT = 0, ARCHERS = 1, RIDERS = 2, ENGINES = 3, KIND_OF_SOLDIER = 100000;
constexpr Point STRENGTH[] = {{-140, -110}, {-15, -50}, {110, 10}};
constexpr Point BUFFS_LEFT[] = {{-110, -95}, {16.5f, -34.5f}, {143, 26}},
                BUFFS_RIGHT[] = {{-90, -105}, {35, -45}, {160, 15}};
constexpr Point HITS[] = {{20, -10}, {-100, -70}, {140, 50}};
constexpr int SHAKES = 10, SNEAK_ATTACK = 222;
constexpr Color CRITICAL = rgb(0xe90e2c), NORMAL = rgb(0xffff00), HEAVY = rgb(0xff0000);

// The lasting states that show, by their key.
constexpr std::pair<int, int> BUFFS[] = {{BATTLE_BUFF_CONFUSED, 216},
                                         {BATTLE_BUFF_INSPIRE, 220},
                                         {BATTLE_BUFF_DULL, 217},
                                         {BATTLE_BUFF_EMPTY_CITY, 219},
                                         {BATTLE_BUFF_INSPIRE2, 223}};

int third(int value) { return value > 0 ? std::max(1, value / GROUPS) : 0; }

}  // namespace

void Character::initialize() {
  setTouchable(false);
  makeIcons();
  figures_ = add(make<Container>());
  buffs_ = add(make<Container>());
  makeStrength();
  setRemain(soldierData->soldierHp);
  if (hero_->bonuType <= 0) return;
  for (const Point& at : STRENGTH)
    add(image(CapitalType::getIcon(hero_->bonuType)), at + Point{10, -40})->setScale(0.6f);
}

void Character::makeIcons() {
  const Point place{-250, isLeft_ ? -195.f : -205.f};
  tactic_ = add(make<Picture>(), place);
  icon_ = add(make<Container>(), place);
  icon_->add(image("5/zd-jn", {90, 90}));
  head_ = icon_->add(make<GIcon>(Point{80, 80}), {5, 5});
  head_->setMask(joined({}, {{{40, 40}, 38}}));
  tactic_->setVisible(false);
  icon_->setVisible(false);
}

void Character::makeStrength() {
  labels_ = add(make<Container>());
  for (int i = 0; i < GROUPS; ++i) {
    Group& group = groups_[i];
    group.bar = labels_->add(make<GProgressBar>(), STRENGTH[i] + Point{-3, 5});
    StyleWather::styleProgressBar(*group.bar, &StyleManager::findTexture, "5/zd-jdt", {7, 5, 71, 2},
                                  {85, 12});
    group.bar->setRange(0, static_cast<double>(soldierData->soldierMaxHp) / GROUPS);
    group.strength = labels_->add(
        label("black-20", "",
              {.color = rgb(0x00ff00), .align = Align::Center, .maxWidth = 80, .bold = true}),
        STRENGTH[i] + Point{0, -16});
  }
  labels_->setVisible(false);
}

int Character::kind() const {
  return std::clamp(hero_->soldierIcon / KIND_OF_SOLDIER - 1, FOOT, ENGINES);
}
bool Character::isShooting() const { return kind() == ARCHERS || kind() == ENGINES; }
bool Character::isRiding() const { return kind() == RIDERS; }

void Character::showFigures() {
  if (std::exchange(isSeen_, true)) return;
  load(ResourcePath::getCharacterRes(hero_->soldierIcon), false);
  const int general = Data::parse(soldierData->extraInfo).integer("topSoldierModel");
  if (general > 0) load(ResourcePath::getCharacterRes(general), true);
}

// A packet that can't be had leaves the plain soldier in its place.
void Character::load(const std::string& path, bool isGeneral) {
  ++loading_;
  ResourceManager::loadPacket(scope(), path, [=, this](const Ptr<TexturePacket>& packet) {
    const auto found = std::dynamic_pointer_cast<AnimationPacket>(packet);
    if (found && found->textureAtlas) {
      place(*found, isGeneral);
    } else if (!isGeneral && path != ResourcePath::getCharacterRes(KIND_OF_SOLDIER)) {
      load(ResourcePath::getCharacterRes(KIND_OF_SOLDIER), false);
    }
    --loading_;
  });
}

void Character::place(const AnimationPacket& packet, bool isGeneral) {
  constexpr Formation FORMATIONS[] = {{2, 9, 65}, {2, 9, 65}, {1, 9, 65}, {1, 3, 150}};
  const auto [rows, columns, gap] = FORMATIONS[kind()];
  const int across = gap / 2, down = across / 2, inGroup = columns / GROUPS;
  const bool isWide = columns == GROUPS;
  const float spread = isWide ? 0.7f : 0.9f;
  const Point shift = !isWide ? Point{150, 75} : isLeft_ ? Point{100, 65} : Point{70, 100};
  const auto textures = [atlas = packet.textureAtlas](const std::string& prefix) {
    return atlas->textures(prefix);
  };
  const auto put = [&](int row, int column) {
    const float apart = static_cast<float>(column / inGroup) * spread;
    const Point at{
        std::trunc(static_cast<float>(across) * (static_cast<float>(row + column) + apart) -
                   shift.x),
        std::trunc(static_cast<float>(down) * (static_cast<float>(column - row) + apart) -
                   shift.y)};
    const auto figure = make<FrameMoviePlayer>(textures, packet.animationXML,
                                               movement(isGeneral ? "Idle" : animation_));
    figures_->add(figure, at);
    figure->playAnimation(movement(animation_), loops_, false);
    return figure;
  };
  if (isGeneral) {
    general_ = put(0, (columns - 1) / 2);
    general_->setScale(1.25f);
    for (const auto& soldier : soldiers_) {  // he stands before his men
      if (std::abs(soldier->x() - general_->x()) < 30) soldier->setVisible(false);
    }
    return;
  }
  for (int row = rows - 1; row >= 0; --row) {
    for (int column = 0; column < columns; ++column) soldiers_.push_back(put(row, column));
  }
  thinOut();
}

void Character::playAnimation(const char* name, int loops) {
  animation_ = soldierData->soldierHp == 0 ? "Idle" : name;
  loops_ = loops;
  if (general_) general_->playAnimation(movement(animation_), loops, true);
  for (const auto& soldier : soldiers_) {
    const auto play = [this, raw = soldier.get()] {
      raw->playAnimation(movement(animation_), loops_, true);
    };
    Loop::stageClock().after(soldier->scope(), Time(static_cast<int>(randomPart() * 160000)), play);
  }
}

void Character::setProgressVisible(bool visible) { labels_->setVisible(visible); }

void Character::setRemain(int value) {
  for (const Group& group : groups_) {
    group.strength->setText(textOf(third(value)));
    group.bar->setValue(static_cast<double>(value) / GROUPS);
  }
  thinOut();
}

// As many stand as there is strength left.
void Character::thinOut() {
  if (soldiers_.empty() || soldierData->soldierMaxHp <= 0) return;
  const double part = static_cast<double>(soldierData->soldierHp) / soldierData->soldierMaxHp;
  const auto standing = static_cast<std::size_t>(
      std::ceil(std::clamp(part, 0., 1.) * static_cast<double>(soldiers_.size())));
  while (soldiers_.size() > std::max<std::size_t>(standing, 0)) {
    const auto fallen = soldiers_.back();
    soldiers_.pop_back();
    fallen->playAnimation(movement("Hurt"), 1, true);
    tween(*fallen, {.alpha = 0}, 600ms,
          {.delay = 200ms, .done = [raw = fallen.get()] { raw->removeFromParent(); }});
  }
}

void Character::tellLoss(const std::string& text, Color color, Time delay) {
  const auto tell = [this, text, color] {
    if (WindowManager::currentWindow() != ViewNavigator::NONE) return;  // it would lie above that
    for (const Group& group : groups_) {
      TipManager::bubble(text, group.strength,
                         {.size = 20,
                          .color = color,
                          .bold = false,
                          .offset = -10,
                          .range = 25,
                          .durationRate = 0.4f,
                          .isCrit = color == HEAVY});
    }
  };
  delay == Time{} ? tell() : static_cast<void>(Loop::stageClock().after(scope(), delay, tell));
}

void Character::setLose(const BattleLoss& loss) {
  struct Word {
    int result;
    const char* key;
    bool isAlwaysTold;
  };
  constexpr Word WORDS[] = {
      {ACTION_REVERSE, "Battle.reversHurt", false}, {ACTION_PITFALL, "Battle.fireBattle", false},
      {ACTION_PRESS, "Battle.press", true},         {ACTION_XIAOJI, "Battle.xiaoji", false},
      {ACTION_MISS, "Battle.hedge", true},          {ACTION_DODGE, "Battle.hedge", true}};
  using Cause = BattleLoss::Cause;
  setProgressVisible(true);
  const auto word = std::ranges::find(WORDS, loss.result, &Word::result);
  const bool hasWord = word != std::end(WORDS);
  const bool isHeavy = loss.cause == Cause::Ground || loss.cause == Cause::Reverse ||
                       loss.result == ACTION_XIAOJI || loss.result == ACTION_MISS;
  const Color color = isHeavy ? HEAVY : loss.result == ACTION_CRITIC ? CRITICAL : NORMAL;
  const std::string amount = loss.hp > 0 ? "-" + textOf(third(loss.hp)) : "";
  if (loss.hp > 0 || (hasWord && word->isAlwaysTold)) {
    tellLoss((hasWord ? localText(word->key) : "") + amount, color,
             loss.result == ACTION_XIAOJI ? 800ms : 0ms);
  }
  if (loss.result == ACTION_GRIND) tellLoss(localText("BattleAction.Grind"), HEAVY);
  if (loss.hp > 0) setRemain(loss.curHp);
  setEffectBuffs(loss.effects);
}

void Character::setAttack(int result) {
  if (result == ACTION_XIAOJI) playSkillEffect(textOf(SNEAK_ATTACK), Role::Actor);
}

void Character::playSkillEffect(const std::string& effect, Role role) {
  if (effect.empty() || !isOnStage()) return;
  const char* way = isLeft_ && role == Role::Hit ? "R" : "L";
  ResourceManager::loadPacket(
      scope(), ResourcePath::getSkillRes(effect), [this, way](const Ptr<TexturePacket>& packet) {
        const auto found = std::dynamic_pointer_cast<AnimationPacket>(packet);
        if (!found || !found->textureAtlas) return;
        for (const Point& at : HITS) {
          const auto player =
              add(make<PartAnimationPlayer>(found->textureAtlas, found->animationXML), at);
          player->playAnimation(way, 1, true,
                                [raw = player.get(), packet] { raw->removeFromParent(); });
        }
      });
}

// Each state once; it stays for the rest of the troop's life.
void Character::setEffectBuffs(const List<BattleEffectActionData>& effects) {
  for (const auto& effect : effects) {
    const auto known = std::ranges::find(BUFFS, effect->key, &std::pair<int, int>::first);
    if (known == std::end(BUFFS)) continue;
    const std::string id = textOf(known->second);
    if (std::ranges::find(shownBuffs_, id) != shownBuffs_.end()) continue;
    shownBuffs_.push_back(id);
    ResourceManager::loadPacket(
        scope(), ResourcePath::getSkillRes(id), [this](const Ptr<TexturePacket>& packet) {
          const auto found = std::dynamic_pointer_cast<AnimationPacket>(packet);
          if (!found || !found->textureAtlas) return;
          for (const Point& at : isLeft_ ? BUFFS_LEFT : BUFFS_RIGHT) {
            buffs_->add(make<PartAnimationPlayer>(found->textureAtlas, found->animationXML), at)
                ->playAnimation("R");
          }
        });
  }
}

void Character::showSkillIcon() {
  const int action = soldierData->actionType, attack = soldierData->attackId;
  if (action == 0) return;
  const bool isSkill = action == ACTION_TYPE_FUNCTION || action == 99;
  const bool hasTactic = attack >= 1 && attack <= 3;
  isGround_ = !isSkill && hasTactic &&
              BattleTactic::isTerrain(BattleTactic::iconOf(attack, hero_->heroUUID));
  icon_->setVisible(isSkill);
  tactic_->setVisible(!isSkill && hasTactic);
  if (isSkill) head_->setSource(ResourcePath::getHeroHeadImage(hero_->heroHairIcon));
  if (!tactic_->visible()) return;
  tactic_->setTexture(
      StyleManager::texture("tactic_" + textOf((isGround_ ? 1003 : 1000) + attack)));
}

void Character::hideSkillIcon() {
  icon_->setVisible(false);
  tactic_->setVisible(false);
}

bool Character::playCollicion(int result) {
  for (const Ptr<Node>& shaken : {Ptr<Node>(icon_), Ptr<Node>(tactic_)}) {
    if (!shaken->visible()) continue;
    const Point rest = shaken->position();
    tween(shaken->scope(), 0, SHAKES, 640ms,
          [raw = shaken.get(), rest](double step) {
            const bool isOver = step >= SHAKES;
            raw->setPosition(isOver ? rest
                                    : rest + Point{static_cast<float>(randomPart() * 16),
                                                   static_cast<float>(randomPart() * 8)});
          },
          {.ease = Ease::linear});
  }
  if (result == ACTION_SHOT_DOWN)
    Loop::stageClock().after(scope(), 700ms, [this] { hideSkillIcon(); });
  return isGround_ && result != ACTION_SHOT_DOWN;
}

void Character::fallAndGo() {
  hideSkillIcon();
  labels_->setVisible(false);
  for (const auto& soldier : soldiers_) soldier->playAnimation(movement("Hurt"), 1, true);
  tween(*this, {.alpha = 0}, 600ms, {.done = [this] { removeFromParent(); }});
}
