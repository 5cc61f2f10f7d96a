#include "game/module/battle/BattleLayer.h"

#include "framework/animation/FrameMoviePlayer.h"
#include "framework/model/Data.h"
#include "framework/util/NumberFormatter.h"
#include "game/common/battle/BattleTactic.h"
#include "game/common/managers/BattleTypeManager.h"
#include "game/common/managers/ResizeManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/SoundManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/resource/ResourceManager.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/constant/WindowType.h"
#include "game/module/battle/BattleField.h"
#include "game/module/battle/BigEffect.h"
#include "game/module/battle/Formation.h"
#include "game/module/battle/SkillPicture.h"
#include "platform/motion/Tween.h"
#include "platform/text/Markup.h"

namespace {

constexpr Time MODELS = 5s, GROUND = 400ms, SHAKE = 700ms, BEFORE_BLOWS = 300ms, TICK = 650ms,
               DEATH = 650ms, BONUS = 1800ms;
constexpr std::size_t BLOWS_IN_A_TICK = 2;
constexpr const char* CLASH = "restrain";

BattleModelLocator& battle() { return BattleModelLocator::getInstance(); }

}  // namespace

void BattleLayer::initialize() {
  setTouchable(false);
  right_ = add(make<BattleField>(false));
  left_ = add(make<BattleField>(true));
  for (auto& container : bonuses_) container = add(make<Container>());
  const auto textures = [](const std::string& prefix) {
    return ResourceManager::getTextures(prefix);
  };
  restrain_ = add(make<FrameMoviePlayer>(textures, std::vector<std::string>{CLASH}, CLASH, 9.f));
  restrain_->setScale(3);  // of 180: its light is soft
  restrain_->setVisible(false);
  effect_ = add(make<BigEffect>());
  picture_ = add(make<SkillPicture>());
  place();
  NResponder::add(ResizeManager::RESIZED, this, &BattleLayer::place);
}

void BattleLayer::place() {
  const Point middle{static_cast<float>(StageManager::stageLayoutWidth) / 2,
                     static_cast<float>(StageManager::stageLayoutHeight) / 2};
  right_->setPosition(middle + Point{35, 10});
  left_->setPosition(middle + Point{-50, 45});
  bonuses_[0]->setPosition(left_->position() + Point{-200, 0});
  bonuses_[1]->setPosition(right_->position() + Point{200, 0});
  restrain_->setPosition(left_->position() + Point{-270, -270});
  effect_->setPosition(middle + Point{10, -30});
  for (BattleField* each : {left_.get(), right_.get()}) each->showFigures();
}

void BattleLayer::layoutBattleField() {
  clearBattleField();
  const bool isCity = BattleTypeManager::check(BattleTypeManager::CountryOrTribeOrCross);
  SoundModelLocator::playMusic(isCity ? SoundType::MUSIC_COUNTRYBATTLE
                                      : SoundType::MUSIC_RAIDBATTLE);
  SoundModelLocator::playSound(SoundType::SOUND_DRUMS);
  NResponder::dispatch(ApplicationCMD::BATTLE_SHOW_CURRENT_HEROS);
  start(playing_, play());
}

void BattleLayer::clearBattleField() {
  playing_.end();
  setPosition({});
  left_->clear();
  right_->clear();
  restrain_->setVisible(false);
  picture_->stop();
  effect_->stop();
}

Sequence BattleLayer::play() {
  bool isFirst = true;
  for (;;) {
    auto scene = battle().nextNews();
    matchFields();
    if (!scene) {
      NResponder::dispatch(ApplicationCMD::BATTLE_END_SHOW);
      co_await battle().queue.more();
      continue;
    }
    if (auto* round = std::get_if<BattleRound>(&*scene)) {
      if (std::exchange(isFirst, false)) co_await modelsArrive();
      co_await playRound(std::move(*round));
    } else if (auto* bonus = std::get_if<BattleQueue::Bonus>(&*scene)) {
      co_await playBonus(std::move(bonus->bonuses));
    } else if (std::holds_alternative<BattleModelLocator::Over>(*scene)) {
      finish();
      co_return;
    }
  }
}

// A battle doesn't wait for ever for what its troops look like.
Sequence BattleLayer::modelsArrive() {
  constexpr Time STEP = 50ms;
  for (Time waited{}; waited < MODELS && !(left_->isReady() && right_->isReady()); waited += STEP) {
    co_await after(STEP);
  }
}

void BattleLayer::matchFields() {
  left_->match(battle().attackers);
  right_->match(battle().defenders);
  showGroundEffects();
}

void BattleLayer::showGroundEffects() {
  left_->setGroundEffects(battle().groundEffects(0));
  right_->setGroundEffects(battle().groundEffects(1));
}

void BattleLayer::strike(const BattleBlow& blow) {
  for (const BattleLoss& loss : battle().strike(blow)) field(loss.location).show(loss);
}

Sequence BattleLayer::playRound(BattleRound round) {
  if (round.all.empty()) co_return;
  NResponder::dispatch(ApplicationCMD::BATTLE_RESET_CONTROL_SHOW);
  left_->showSkillIcon();
  right_->showSkillIcon();
  co_await all(left_->runToAttrackPoint(), right_->runToAttrackPoint());
  if (round.hasGround()) {
    for (const BattleLoss& loss : battle().strikeGround(round)) field(loss.location).show(loss);
    co_await after(GROUND);
  }
  if (!round.clash.empty()) co_await playCollision(round.clash);
  for (const BattleBlow& skill : round.skills) co_await playSkill(skill);
  co_await playAttacks(round.attacks);
  co_await playDeaths();
}

Sequence BattleLayer::playCollision(std::vector<BattleBlow> clash) {
  const BattleBlow& first = clash.front();
  int byLeft = first.attacker().result, byRight = first.target().result;
  if (first.location != 0) std::swap(byLeft, byRight);
  const bool byGround = left_->isDecidedByGround(byLeft) || right_->isDecidedByGround(byRight);
  left_->playCollicion(byLeft);
  right_->playCollicion(byRight);
  for (const BattleBlow& blow : clash) strike(blow);
  restrain_->setVisible(byGround);
  if (byGround) restrain_->playAnimation(CLASH, 0, true);
  co_await after(SHAKE);
  restrain_->setVisible(false);
}

// The hero cuts in, then his skill goes through the rows that it hits.
Sequence BattleLayer::playSkill(BattleBlow skill) {
  BattleSide &left = battle().attackers, &right = battle().defenders;
  const bool isLeft = skill.location == 0;
  const auto hero = battle().side(skill.location).hero(skill.attacker().heroId);
  if (!hero) {
    strike(skill);
    co_return;
  }
  field(skill.location).playCollicion(BattleType::ACTION_HIT);
  const bool usesSkill = skill.target().actionType == BattleType::ACTION_TYPE_FUNCTION;
  field(1 - skill.location)
      .playCollicion(usesSkill ? BattleType::ACTION_HIT : BattleType::ACTION_SHOT_DOWN);
  NResponder::dispatch(ApplicationCMD::BATTLE_HIDE_SOLDIER_LIST);
  BattleTactic::useSkill(hero->heroUUID);
  co_await after(SHAKE);
  effect_->initEffect(hero->skillEffectId);
  const bool isAnswered = skill.isBlocked() || skill.isBounced();
  const auto face = [&](const BattleSide& side, bool acts) {
    return side.currentHero && (acts || isAnswered) ? side.currentHero->heroHairIcon : 0;
  };
  co_await picture_->playEffect({.name = hero->skillName,
                                 .isLeft = isLeft,
                                 .isBlocked = skill.isBlocked(),
                                 .isBounced = skill.isBounced(),
                                 .left = isLeft ? hero->heroHairIcon : face(left, false),
                                 .right = isLeft ? face(right, false) : hero->heroHairIcon,
                                 .soldierIcon = hero->soldierIcon});
  if (skill.isBlocked()) {
    strike(skill);
    co_return;
  }
  const int hurt = skill.hurtSide(), rows = static_cast<int>(skill.action->defenseHeros.size());
  if (!BigEffect::isOn()) {
    for (int row = 0; row < rows; ++row) field(hurt).playHurt(row);
    strike(skill);
    co_return;
  }
  std::vector<BattleLoss> losses;
  co_await effect_->playEffect(hurt == 1, rows, [&, this](int row) {
    field(hurt).playHurt(row);
    field(hurt).playBigHitEffect(row, effect_->hitEffect());
    if (row == 0) {
      losses = battle().strike(skill);
      showGroundEffects();
    }
    for (int next = 0; const BattleLoss& loss : losses) {  // each troop's as it is hit
      if (row == (loss.location == hurt ? next++ : 0)) field(loss.location).show(loss);
    }
    shake();
  });
}

// The earth trembles where a skill hits.
void BattleLayer::shake() {
  constexpr double WIDTH = 7, TURNS = 20;
  tween(playing_, 1, 0, 350ms, [this](double left) {
    const double way = WIDTH * left * std::sin(TURNS * left);
    setPosition({static_cast<float>(way), static_cast<float>(way / 2)});
  });
}

Sequence BattleLayer::playAttacks(std::vector<BattleBlow> attacks) {
  if (attacks.empty()) co_return;
  co_await after(BEFORE_BLOWS);
  left_->playAnimation("Attack", 0, BattleField::Who::Front);
  right_->playAnimation("Attack", 0, BattleField::Who::Front);
  for (std::size_t next = 0; next < attacks.size(); next += BLOWS_IN_A_TICK) {
    co_await after(TICK - BigEffect::SHOT);
    for (const int side : {0, 1}) {
      if (const int shot = field(side).shot()) effect_->shoot(shot, side == 0);
    }
    const bool isVolley = left_->shot() && right_->shot();
    if (isVolley) SoundModelLocator::playSound(SoundType::SOUND_ARROWS);
    co_await after(BigEffect::SHOT - Formation::LUNGE);
    left_->lunge();
    right_->lunge();
    if (!isVolley) SoundModelLocator::playSound(SoundType::SOUND_SWORD);
    co_await after(Formation::LUNGE);
    for (std::size_t i = next; i < std::min(next + BLOWS_IN_A_TICK, attacks.size()); ++i) {
      field(attacks[i].location).setAttack(attacks[i].attacker().result);
      strike(attacks[i]);
    }
  }
}

Sequence BattleLayer::playDeaths() {
  const auto fallen = battle().endRound();
  left_->playDie(fallen.attackers);
  right_->playDie(fallen.defenders);
  showGroundEffects();
  co_await after(DEATH);
  left_->playAnimation("Idle", 0, BattleField::Who::Front);
  right_->playAnimation("Idle", 0, BattleField::Who::Front);
}

Sequence BattleLayer::playBonus(List<BonusInfoData> bonuses) {
  if (bonuses.empty()) co_return;
  const auto& from = bonuses_[battle().isInAttrackSide == 2 ? 1 : 0];
  float offset = 0;
  for (const auto& bonus : bonuses) {
    const Data extra = Data::parse(bonus->extraInfo);
    const int icon = extra.integer("icon", bonus->bonusType);
    TipManager::bubble(
        escapeMarkup(extra.text("name")) + "+" + NumberFormatter::formatRound(bonus->bonusValue),
        from, {.offset = offset, .icon = StyleManager::texture(CapitalType::getIcon(icon))});
    offset += 50;
  }
  co_await after(BONUS);
}

void BattleLayer::finish() {
  NResponder::dispatch(ApplicationCMD::BATTLE_END_SHOW);
  battle().clearField();
  left_->clear();
  right_->clear();
  if (ScreenManager::currentScreen() == ScreenType::BATTLE_SCREEN) {
    WindowManager::setCurrentWindow(WindowType::WINDOW_BATTLE_END);
  }
}
