#include "game/module/battle/Character.h"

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

constexpr int GROUPS = Formation::GROUPS;
constexpr Point ICONS_LEFT{-250, -195}, ICONS_RIGHT{-250, -205};
constexpr Point STRENGTH[] = {{-140, -110}, {-15, -50}, {110, 10}};
constexpr Point BUFFS_LEFT[] = {{-110, -95}, {16.5f, -34.5f}, {143, 26}},
                BUFFS_RIGHT[] = {{-90, -105}, {35, -45}, {160, 15}};
constexpr Point HITS[] = {{20, -10}, {-100, -70}, {140, 50}};
constexpr int SHAKES = 10, SNEAK_ATTACK = 222;
constexpr Color CRITICAL = rgb(0xe90e2c), NORMAL = rgb(0xffff00), HEAVY = rgb(0xff0000),
                PALE = rgb(0xfff4d6);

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
  const int general = Data::parse(soldierData->extraInfo).integer("topSoldierModel");
  formation_ = add(make<Formation>(isLeft_, hero_->soldierIcon, general));
  buffs_ = add(make<Container>());
  makeStrength();
  if (hero_->bonuType <= 0) return;
  for (const Point& at : STRENGTH)
    add(image(CapitalType::getIcon(hero_->bonuType)), at + Point{10, -40})->setScale(0.6f);
}

void Character::makeIcons() {
  icons_ = add(make<Container>(), isLeft_ ? ICONS_LEFT : ICONS_RIGHT);
  tactic_ = icons_->add(make<Picture>());
  icon_ = icons_->add(make<Container>());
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
        label("blackgrow-24", "",
              {.color = rgb(0x00ff00), .align = Align::Center, .maxWidth = 80, .size = 20}),
        STRENGTH[i] + Point{0, -20});
  }
  labels_->setVisible(false);
}

void Character::playAnimation(const char* name, int loops) {
  formation_->playAnimation(soldierData->soldierHp == 0 ? "Idle" : name, loops);
}

void Character::setProgressVisible(bool visible) { labels_->setVisible(visible); }

void Character::setRemain(int value) {
  formation_->setStrength(static_cast<double>(value) / std::max(soldierData->soldierMaxHp, 1));
  for (int i = 0; i < GROUPS; ++i) {
    const Group& group = groups_[i];
    group.strength->setText(textOf(third(value)));
    group.bar->setValue(static_cast<double>(value) / GROUPS);
    group.strength->setVisible(formation_->isStanding(i));
    group.bar->setVisible(formation_->isStanding(i));
  }
}

void Character::tellLoss(const std::string& text, Color color, Time delay) {
  const auto tell = [this, text, color] {
    if (WindowManager::currentWindow() != ViewNavigator::NONE) return;  // it would lie above that
    for (const Group& group : groups_) {
      TipManager::bubble(text, group.strength,
                         {.size = text.front() == '-' ? 24.f : 20.f,
                          .color = color,
                          .bold = false,
                          .offset = -10,
                          .range = 25,
                          .durationRate = 0.4f,
                          .isCrit = color == HEAVY,
                          .rim = color == NORMAL ? std::nullopt : std::optional(PALE)});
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
  if (loss.hp > 0) {
    setRemain(loss.curHp);
    formation_->giveWay();
  }
  setEffectBuffs(loss.effects);
}

void Character::setAttack(int result) {
  if (result == ACTION_XIAOJI) playSkillEffect(textOf(SNEAK_ATTACK), Role::Actor);
}

void Character::playSkillEffect(const std::string& effect, Role role) {
  if (role == Role::Hit) formation_->giveWay();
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

// Where the defenders wait, the battle's title would cover them.
void Character::lowerIcons() {
  constexpr float BELOW_TITLE = 40;
  if (!isLeft_ && position() != Point{}) icons_->setY(ICONS_RIGHT.y + BELOW_TITLE);
}

void Character::raiseIcons(Time duration) {
  if (!isLeft_) tween(*icons_, {.y = ICONS_RIGHT.y}, duration);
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
  lowerIcons();
  if (isSkill) head_->setSource(ResourcePath::getHeroHeadImage(hero_->heroHairIcon));
  if (!tactic_->visible()) return;
  tactic_->setTexture(
      StyleManager::texture("tactic_" + textOf((isGround_ ? 1003 : 1000) + attack)));
}

void Character::recallSkillIcon() {
  const bool isSkill = soldierData->actionType == ACTION_TYPE_FUNCTION;
  if (isSkill && !BattleTactic::hasSkill(hero_->heroUUID)) {
    icon_->setVisible(false);
    return tactic_->setVisible(tactic_->texture() != nullptr);
  }
  showSkillIcon();
}

void Character::hideSkillIcon() {
  icon_->setVisible(false);
  tactic_->setVisible(false);
}

void Character::playCollicion(int result) {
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
}

bool Character::isDecidedByGround(int result) const {
  return isGround_ && result != ACTION_SHOT_DOWN;
}

// The fallen lie there for a moment; who leaves alive is gone at once.
void Character::leaveField() {
  const bool hasFallen = soldierData->soldierHp <= 0;
  hideSkillIcon();
  labels_->setVisible(false);
  buffs_->setVisible(false);
  tween(*this, {.alpha = 0}, 400ms,
        {.delay = hasFallen ? 800ms : 0ms, .done = [this] { removeFromParent(); }});
}
