/*
 * Turns the queue of battle news into scenes for the playback and keeps both sides' troops in step
 * with them. nextNews takes one item after another, and read splits a round into clash, skills and
 * attacks. For a round that is shown, strikeGround, strike and endRound apply the damage; an
 * outdated one goes through the same steps at once in settle. The rest looks after the offer that
 * waits, the summons counts in the menu, and clearing up when the role ends, the link is lost or
 * another screen opens.
 */
#include "game/common/model/BattleModelLocator.h"

#include <nlohmann/json.hpp>

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/HeroEvents.h"

namespace {

using namespace BattleType;

// Two tactics that meet end in one of these.
bool isClash(const BattleBlow& blow) {
  const int result = blow.attacker().result;
  return result == ACTION_COLLIDE || result == ACTION_SHOT_DOWN || result == ACTION_DODGE ||
         result == ACTION_CRITIC;
}

// A count of 0 passes false as the condition. Three tokens pass true together with {"count": 3,
// "shine": 1}.
void showCount(GameFuncModelLocator::Flag menu, std::size_t count) {
  GameFuncModelLocator::instance().conditionOpen(
      menu, count > 0, Data(nlohmann::json{{"count", count}, {"shine", 1}}));
}

}  // namespace

// Both worlds' lists share one callback, which looks up the player's world itself, so it shows
// that world's count whichever list has changed.
BattleModelLocator::BattleModelLocator()
    : personal_{PersonalTokens([this] { fixPersonalTokenChange(); }),
                PersonalTokens([this] { fixPersonalTokenChange(); })},
      offical_{OfficalTokens([this] { fixOfficalTokenChange(); }),
               OfficalTokens([this] { fixOfficalTokenChange(); })} {
  NResponder::add(ApplicationCMD::ROLE_END, life_, [this] { clear(); });
  NResponder::add(ApplicationCMD::ON_DISCONNECT, life_, [this] { resets(); });
  // The battle's screen drops its field as it closes, but it may never have opened.
  NResponder::add(ApplicationCMD::SCREEN_ENTER, life_, [this](int) {
    if (!queue.isOpen() || ScreenManager::isActiving(ScreenType::BATTLE_SCREEN)) return;
    // The flag is taken back before the screen is set, so the battle follows the city once and a
    // later screen change clears the field instead.
    if (std::exchange(followsCity, false))
      return ScreenManager::setCurrentScreen(ScreenType::BATTLE_SCREEN);
    clearField();
    isSeen = false;
  });
}

void BattleModelLocator::clear() {
  clearField();
  setProperty(&BattleModelLocator::isAutoBattle, false);
  setProperty(&BattleModelLocator::crossOfficalTokenCount, 0);
  setProperty(&BattleModelLocator::farArmyCount, 0);
  // Resets only the BattleState part of this object. The hero maps and token lists belong to the
  // derived class, so they are emptied separately below.
  static_cast<BattleState&>(*this) = {};
  for (const auto world : {WorldType::Home, WorldType::Cross}) {
    heros(world).clear();
    officalTokens(world).clear();
  }
  resets();
}

// Leaves the offer, the result and isSeen alone. Whoever calls this decides about those, as the
// screen handler above does with isSeen.
void BattleModelLocator::clearField() {
  queue.close();
  attackers.clear();
  defenders.clear();
  groundEffectMap.clear();
  soldierTips.clear();
  startTimerArr.clear();
  isPlaying_ = false;
}

// A contest may have begun by now: its line-up finds that out in its last second.
bool BattleModelLocator::takeNextOffer() {
  const auto next = std::exchange(nextOffer, {});
  if (!next) return false;
  const Time waited = Loop::clock().now() - next->since;
  const auto seconds = std::chrono::duration_cast<std::chrono::seconds>(waited).count();
  // Takes off the whole seconds that the offer has waited, but never goes below 1: 30 seconds left
  // after 12.7 waited become 18, and after 45 waited become 1. A leftTime of 0 or less stays as it
  // is.
  if (leftTime > 0) leftTime = std::max(1, leftTime - static_cast<int>(seconds));
  battleType = next->battleType;
  mapID = next->mapID;
  isCrossBattle = battleType == BATTLE_TYPE_CROSS;
  return true;
}

// Loops until there is something to see: empty bonuses, rounds without a usable record and
// outdated rounds are passed over within the same call. Changes of troops return without touching
// isPlaying_, while a result or an exhausted queue sets it to false.
std::optional<BattleModelLocator::Scene> BattleModelLocator::nextNews() {
  while (auto news = queue.take(attackers.front() && defenders.front())) {
    if (const auto* troops = std::get_if<BattleQueue::Troops>(&*news)) {
      side(troops->location).add(troops->soldiers);
      return TroopsChanged();
    }
    if (const auto* leaving = std::get_if<BattleQueue::Leaving>(&*news)) {
      side(leaving->location).remove(leaving->heroUUID);
      return TroopsChanged();
    }
    if (std::holds_alternative<BattleQueue::Result>(*news)) {
      isPlaying_ = false;
      return Over();
    }
    if (auto* bonus = std::get_if<BattleQueue::Bonus>(&*news)) {
      if (bonus->bonuses.empty()) continue;
      isPlaying_ = true;
      return std::move(*bonus);
    }
    BattleRound round = read(std::get<BattleQueue::Actions>(*news).actions);
    if (round.all.empty()) continue;
    const BattleBlow& first = round.all.front();
    // The round's first blow tells what both sides have chosen. Sides are 0 and 1, so 1 - location
    // is the opponent.
    side(first.location).choose(first.attacker().actionType, first.attacker().attackId);
    side(1 - first.location).choose(first.target().actionType, first.target().attackId);
    // Only an outdated round is applied here. One that is returned has not yet cost any troop its
    // hp; that happens when the caller passes its blows to strikeGround and strike.
    if (queue.isOutdated()) {
      settle(round);
      continue;
    }
    isPlaying_ = true;
    return round;
  }
  isPlaying_ = false;
  return {};
}

// The foremost heroes tell the sides; anybody else's record does.
int BattleModelLocator::sideOf(const BattleActionResultData& actor) const {
  for (const auto* side : {&attackers, &defenders}) {
    if (side->currentHero && side->currentHero->heroUUID == actor.heroId) return side->location;
  }
  return actor.location == LOCATION_ATTRACK ? LOCATION_ATTRACK : LOCATION_DEFANCE;
}

BattleRound BattleModelLocator::read(const List<BattleResultData>& actions) const {
  BattleRound round;
  for (const auto& action : actions) {
    // The first attacker is read just below, so a record with an empty list must be dropped before
    // that.
    if (action->attackHero.empty() || action->defenseHeros.empty()) continue;
    const int location = sideOf(*action->attackHero.front());
    round.all.push_back({BattleBlow::Kind::Attack, location, action});
  }
  const auto& all = round.all;
  std::size_t next = 0;
  // Copies the next blow into a part and marks the copy alone, so round.all keeps Kind::Attack
  // throughout. The index only moves forward, so no blow lands in two parts.
  const auto move = [&](std::vector<BattleBlow>& part, BattleBlow::Kind kind) {
    part.push_back(all[next++]);
    part.back().kind = kind;
  };
  const auto acts = [&](int type) {
    return next < all.size() && all[next].attacker().actionType == type;
  };
  // At most the first two blows can be a clash; a later one with such a result is sorted by the
  // rules below.
  while (next < std::min<std::size_t>(all.size(), 2) && isClash(all[next]))
    move(round.clash, BattleBlow::Kind::Clash);
  // A jump-out before a skill is stepped over: it stays in round.all but enters no part. Jump-out,
  // function, function, other gives two skills and one attack. With two jump-outs in a row, the
  // second ends the loop and becomes an attack. The test in acts for the end of the list lets the
  // loop start even with nothing left.
  do {
    if (acts(ACTION_JUMP_OUT)) ++next;  // a second one is a blow like any other
    if (!acts(ACTION_TYPE_FUNCTION)) break;
    move(round.skills, BattleBlow::Kind::Skill);
  } while (next < all.size());
  while (next < all.size()) move(round.attacks, BattleBlow::Kind::Attack);
  return round;
}

void BattleModelLocator::lose(std::vector<BattleLoss>& losses, BattleLoss loss) {
  // Callers pass a side's front troop unchecked, so a side without one ends here and no loss is
  // listed.
  if (!loss.soldier) return;
  auto& soldier = *loss.soldier;
  if (loss.hp > 0) {
    // The record must agree with the hp kept here: 500 before a blow of 120 should leave 380. A
    // mismatch is logged.
    if (soldier.soldierHp != loss.hp + loss.curHp) {
      Log::fatal(nullptr, "(数值错误)原有：" + textOf(soldier.soldierHp) + ",减去：" +
                              textOf(loss.hp) + ",还剩：" + textOf(loss.curHp));
    }
    // Takes over the record's remaining hp instead of subtracting, so an earlier mismatch isn't
    // carried into later blows. The hero's total has no such figure and is lowered by the loss,
    // down to 0 at least.
    soldier.soldierHp = std::max(loss.curHp, 0);
    if (const auto hero = side(loss.location).hero(soldier.heroUUID))
      hero->hp = std::max(hero->hp - loss.hp, 0);
    NResponder::dispatch(ApplicationCMD::BATTLE_RESET_FLOOD, soldier.heroUUID, loss.hp);
  }
  // Stands outside the hp check, since a blow that costs nothing can still confuse, and it is
  // listed as a loss too.
  for (const auto& effect : loss.effects) {
    if (effect->key == BATTLE_BUFF_CONFUSED) side(loss.location).confuse(soldier);
  }
  losses.push_back(std::move(loss));
}

// Each record hits the next troop that still stands.
void BattleModelLocator::loseMore(std::vector<BattleLoss>& losses, int location,
                                  const List<BattleActionResultData>& records) {
  const auto soldiers = side(location).soldiers;
  auto next = soldiers.begin();
  for (const auto& record : records) {
    // Moves on after each hit, so a troop takes at most one record per call even if it survives.
    // With hp of 100, 0 and 80, two records hit the first and third troops, and a further record
    // is dropped.
    next = std::find_if(next, soldiers.end(),
                        [](const auto& soldier) { return soldier->soldierHp > 0; });
    if (next == soldiers.end()) return;
    lose(losses, {BattleLoss::Cause::Blow, location, *next++, record->hp, record->curHp,
                  record->result, record->effectActions});
  }
}

std::vector<BattleLoss> BattleModelLocator::strikeGround(const BattleRound& round) {
  std::vector<BattleLoss> losses;
  for (const BattleBlow& blow : round.all) {
    // Either record of a blow can carry ground damage, so both are looked at. The side comes from
    // the record's own location here, not from sideOf.
    for (const auto* record : {&blow.target(), &blow.attacker()}) {
      const Data info = Data::parse(record->extraInfo);
      if (!info.has("GEHeroId")) continue;
      const int location =
          record->location == LOCATION_ATTRACK ? LOCATION_ATTRACK : LOCATION_DEFANCE;
      const int type = info.integer("GEResult");
      auto& ground = groundEffectMap[type];
      ground.type = type;
      // Replaces the count rather than adding to it, and does so even if no troop is left to be
      // hurt.
      ground.count(location) = info.integer("GECurCount");
      lose(losses, {BattleLoss::Cause::Ground, location, side(location).front(),
                    info.integer("GEHp"), info.integer("GECurHp"), type});
    }
  }
  return losses;
}

// Which records count depends on the blow's kind, so this needs blows from clash, skills or
// attacks; those in round.all are all marked as attacks. Damage is applied at once, and the list
// returned tells what was lost.
std::vector<BattleLoss> BattleModelLocator::strike(const BattleBlow& blow) {
  std::vector<BattleLoss> losses;
  const int hurt = blow.hurtSide();
  const auto& target = blow.target();
  if (blow.kind == BattleBlow::Kind::Clash) {
    lose(losses, {BattleLoss::Cause::Clash, hurt, side(hurt).front(), target.hp, target.curHp, 0});
    return losses;
  }
  if (blow.kind == BattleBlow::Kind::Skill) {
    if (blow.isBlocked()) return losses;
    loseMore(losses, hurt, blow.action->defenseHeros);
    // A skill can cost its own side troops as well: the attackHero records are dealt to the side
    // opposite the hurt one.
    loseMore(losses, 1 - hurt, blow.action->attackHero);
    return losses;
  }
  const Data info = Data::parse(blow.attacker().extraInfo);
  // Damage thrown back at the attacker falls on its front troop before the other records are
  // dealt, so a troop that dies of it is passed over by them.
  if (info.has("HeroId")) {
    lose(losses, {BattleLoss::Cause::Reverse, blow.location, side(blow.location).front(),
                  info.integer("Hp"), info.integer("CurHp"), info.integer("Result")});
  }
  loseMore(losses, hurt, blow.action->defenseHeros);
  // A single attackHero record costs the attacking side nothing here. With two or more, all are
  // dealt from the front, the first included.
  if (blow.action->attackHero.size() > 1) loseMore(losses, blow.location, blow.action->attackHero);
  return losses;
}

BattleModelLocator::Fallen BattleModelLocator::endRound() {
  Fallen fallen{attackers.removeFallen(), defenders.removeFallen()};
  // An effect goes only when neither side has more than 1 left. Counts of 1 and 2 keep the entry,
  // and groundEffects then reports it for the side with 2 alone.
  std::erase_if(groundEffectMap, [](const auto& entry) {
    return entry.second.attackCount <= 1 && entry.second.defenseCount <= 1;
  });
  return fallen;
}

// Does what the playback does, in the same battle state but unseen, and ignores the lists of
// losses. The parts are walked instead of round.all because strike depends on their kinds.
void BattleModelLocator::settle(const BattleRound& round) {
  strikeGround(round);
  for (const auto* part : {&round.clash, &round.skills, &round.attacks}) {
    for (const BattleBlow& blow : *part) strike(blow);
  }
  endRound();
}

std::vector<int> BattleModelLocator::groundEffects(int location) const {
  std::vector<int> types;
  for (const auto& [type, ground] : groundEffectMap) {
    if (ground.count(location) > 1) types.push_back(type);
  }
  return types;
}

bool BattleModelLocator::isMineConfused() const {
  return std::ranges::any_of(std::array{&attackers, &defenders}, [](const auto* side) {
    const auto troop = side->front();
    // A hero counts as the player's if PlayerModelLocator finds it by its id, so this works
    // whichever side the player is on.
    return troop && side->isConfused(*troop) &&
           PlayerModelLocator::instance().getUserHeroDataByHeroUUID(troop->heroUUID);
  });
}

// Becomes negative once the time is over: 5000 with 5200 milliseconds passed gives -200.
int BattleModelLocator::StartTimer::left() const {
  const Time passed = Loop::clock().now() - since;
  return time -
         static_cast<int>(std::chrono::duration_cast<std::chrono::milliseconds>(passed).count());
}

// Each world has a menu entry of its own, and only the present world's is updated.
void BattleModelLocator::fixPersonalTokenChange() {
  const WorldType world = PlayerModelLocator::instance().world();
  showCount(world == WorldType::Cross ? &GameFuncModelLocator::crossPersonalToken
                                      : &GameFuncModelLocator::personalToken,
            personalTokens(world).size());
}

// Unlike the personal summonses, both worlds share one menu entry, so its count has to be set anew
// when the player changes worlds.
void BattleModelLocator::fixOfficalTokenChange() {
  showCount(&GameFuncModelLocator::officalToken,
            officalTokens(PlayerModelLocator::instance().world()).size());
}

void BattleModelLocator::resets() {
  for (auto& tokens : personal_) tokens.clear();
}

void BattleModelLocator::clearBattleWindows() {
  for (const int window : SubWindow) {
    if (WindowManager::isOpen(window)) WindowManager::hideWindow(window);
  }
}
