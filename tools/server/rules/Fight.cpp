/*
 * Plays a battle round by round and tells each round as a list of actions. Fight::play() hands the
 * fight to a Round, which changes troops, grounds and seed in place, so both lines need a troop
 * before it is called. Ground damage comes first, then a clash of tactics or the skills, then
 * plain blows, and the fallen are erased last. The rolls share one seed, so their number and order
 * are part of the result. decide() supplies a choice beforehand, and lasts() reads the finished
 * actions to tell how long they take to show.
 */
#include "Fight.h"

#include <algorithm>

#include "game/constant/BattleType.h"

using namespace BattleType;
using namespace std::chrono_literals;

namespace {

constexpr int BLOWS = 4;              // of both, after the tactics or skills
constexpr int GROUND_ROUNDS = 4;      // the client clears it when 1 is left
constexpr int WORN_OUT = 50;          // percent of his strength that a last man keeps
constexpr int FAVOURED_GROUND = 130;  // percent
constexpr std::int64_t FORCE = 25;

// What a skill does by its effect: to how many troops, how hard, and what stays.
struct SkillForm {
  int rows, percent, onEnemy, onSelf, ground;
};
// Indexed by a troop's effect less 1, so the order counts. The percent isn't shared out: effect 2
// hits up to three troops with 130 each.
constexpr SkillForm SKILLS[] = {{1, 260, 0, BATTLE_BUFF_INSPIRE, 0},
                                {3, 130, 0, 0, 0},
                                {2, 150, 0, 0, ACTION_PITFALL},
                                {3, 120, BATTLE_BUFF_DULL, 0, 0},
                                {1, 200, BATTLE_BUFF_CONFUSED, 0, ACTION_BAZHENGTU},
                                {2, 170, 0, BATTLE_BUFF_INSPIRE2, 0}};

int spiritOf(int state) {
  switch (state) {
    case BATTLE_BUFF_CONFUSED:
      return -15;
    case BATTLE_BUFF_DULL:
      return -10;
    case BATTLE_BUFF_INSPIRE:
      return 15;
    case BATTLE_BUFF_INSPIRE2:
      return 10;
    default:
      return 0;
  }
}

// Foot stop riders, riders catch archers, archers thin out foot; engines crush foot and fear
// riders.
bool isStronger(int kind, int than) {
  // The weaker kind loses nothing on its own blows; lossOf() only raises the stronger one's to 125
  // percent. Archers and engines are even.
  constexpr std::pair<int, int> PAIRS[] = {{1, 3}, {3, 2}, {2, 1}, {4, 1}, {3, 4}};
  return std::ranges::find(PAIRS, std::pair(kind, than)) != std::end(PAIRS);
}

int tacticOf(int landTactic) {
  constexpr int TACTICS[] = {ACTION_SKILL_RUSH, ACTION_SKILL_ATTRACK, ACTION_SKILL_DEFANCE,
                             ACTION_SKILL_RUSH, ACTION_SKILL_ATTRACK};
  // Accepts 0 or an icon from 1004 to 1008, which is what landTacticOf() returns; others would
  // read outside the table.
  return landTactic == 0 ? 0 : TACTICS[landTactic - 1004];
}

class Round {
 public:
  Round(Fight& fight, const Choices& choices) : fight_(fight), choices_(choices) {}

  Json play() {
    // Must be ready before suffer(), whose loss already draws on it. A first troop of 2000 with 5
    // percent recovery gets back up to 100 men in this round.
    for (const int side : {LOCATION_ATTRACK, LOCATION_DEFANCE})
      returning_[side] = front(side).most * front(side).percent("recovery") / 100;
    for (const int side : {LOCATION_ATTRACK, LOCATION_DEFANCE}) suffer(side);
    int first = sides()[0];
    if (isTactic(0) && isTactic(1)) {
      first = clash();
    } else {
      for (const int side : sides()) {
        if (!isTactic(side) && bothStand()) useSkill(side);
      }
    }
    for (int blow = 0; blow < BLOWS && bothStand(); ++blow) strike(blow % 2 ? 1 - first : first);
    // Done while the fallen still lie in front, so that a troop which moves up stays fresh for its
    // own first round.
    for (const int side : {LOCATION_ATTRACK, LOCATION_DEFANCE}) front(side).isFresh = false;
    for (auto& side : fight_.sides) std::erase_if(side, [](const Troop& t) { return t.left == 0; });
    return actions_;
  }

 private:
  std::array<int, 2> sides() const {
    return fight_.first == LOCATION_DEFANCE ? std::array{LOCATION_DEFANCE, LOCATION_ATTRACK}
                                            : std::array{LOCATION_ATTRACK, LOCATION_DEFANCE};
  }
  Troop& front(int side) { return fight_.sides[side].front(); }
  bool isTactic(int side) const { return choices_[side].type == ACTION_TYPE_SKILL; }
  bool bothStand() { return front(0).left > 0 && front(1).left > 0; }

  bool isSpared(int side) const {
    // The fallen stay in the line until the round ends, so only troops with men left are counted.
    return side == fight_.spared && std::ranges::count_if(fight_.sides[side], [](const Troop& t) {
                                      return t.left > 0;
                                    }) == 1;
  }

  // Takes soldiers from a troop and returns how many.
  int take(int side, Troop& troop, int loss, bool mayFall = true) {
    if (&troop == &front(side)) {  // those who return make good a part of it
      // At least one man of a loss isn't made good: a loss of 80 with 100 returning costs 1 and
      // leaves 21 for later losses in the round.
      const int back = std::clamp(loss - 1, 0, returning_[side]);
      returning_[side] -= back;
      loss -= back;
    }
    const int most = troop.left - (mayFall && !isSpared(side) ? 0 : 1);
    loss = std::clamp(loss, 0, most);
    troop.left -= loss;
    return loss;
  }

  int plainLoss(const Troop& by, const Troop& on, int percent) {
    // Block weakens plain blows and tactics, but not skills: 170 percent against a block of 20
    // becomes 136.
    return lossOf(by, on, by.attack, on.defence, percent * (100 - on.block) / 100);
  }

  int skillLoss(const Troop& by, const Troop& on, int percent) {
    return lossOf(by, on, by.skillAttack, on.skillDefence, percent);
  }

  int lossOf(const Troop& by, const Troop& on, int attack, int defence, int percent) {
    const int sharper = attack * (100 + (by.isFresh ? by.percent("opening") : 0)) / 100,
              softer = defence * (100 - by.percent("breach")) / 100;
    // At half strength a troop still hits with 50 + 50 / 2 = 75 percent. Shelter helps only while
    // more than half of the men stand.
    const int fresh = WORN_OUT + (100 - WORN_OUT) * by.left / by.most,
              kind = isStronger(by.kind, on.kind) ? 125 : 100, chance = 90 + fight_.below(21),
              shelter = on.left * 2 > on.most ? on.percent("shelter") : 0;
    // For 1000 against 1000 this is 25 * 1000 * 1000 / 2000 = 12500, and with every part at 100
    // the loss is a tenth of it, 1250.
    std::int64_t loss = FORCE * sharper * sharper / std::max(1, sharper + softer);
    for (const int part :
         {percent, fresh, by.spirit, kind, chance, 100 + by.percent("damage"), 100 - shelter})
      loss = loss * part / 100;
    // Even the weakest blow costs a little over a hundredth: at least 13 for a troop of 1200.
    return static_cast<int>(std::max<std::int64_t>(loss / 10, on.most / 100 + 1));
  }

  Json record(int side, const Troop& troop, int result, int loss = 0) {
    return {{"heroId", troop.id},
            {"actionType", choices_[side].type},
            {"attackId", choices_[side].id},
            {"hp", loss},
            {"curHp", troop.left},
            {"result", result},
            {"location", side},
            {"die", troop.left == 0},
            {"extraInfo", Json::object()}};
  }

  void add(Json actor, Json targets) {
    // The exchange empties the news, so it is told once. When a skill bounces, both records are of
    // one side and the target gets it.
    for (Json* first : {&targets[0], &actor}) {
      Json& burnt = suffered_[(*first)["location"].get<int>()];
      (*first)["extraInfo"].update(std::exchange(burnt, Json::object()));
    }
    actions_.push_back(
        {{"attackHero", Json::array({std::move(actor)})}, {"defenseHeros", std::move(targets)}});
  }

  static void put(Json& record, Troop& troop, int state) {
    if (state == 0) return;
    // Spirit stays with the troop after the round and adds up: confused three times, it falls from
    // 100 to 85, 70 and then 60, the lower bound.
    troop.spirit = std::clamp(troop.spirit + spiritOf(state), 60, 150);
    record["effectActions"].push_back({{"key", state}, {"value", 1}});
  }

  // What lies on a side's ground hurts its first troop before anything else happens.
  void suffer(int side) {
    Ground& ground = fight_.grounds[side];
    if (ground.type == 0) return;
    const int loss = take(side, front(side), front(side).most / 25, false);
    --ground.count;
    suffered_[side] = groundNews(front(side), ground, loss);
    // Laid with 4 and told without a loss, it hurts at 3, 2 and 1 and is then cleared: three
    // rounds in all.
    if (ground.count <= 1) ground = {};
  }

  static Json groundNews(const Troop& troop, const Ground& ground, int loss) {
    return {{"GEHeroId", troop.id},
            {"GECurHp", troop.left},
            {"GEResult", ground.type},
            {"GEHp", loss},
            {"GECurCount", ground.count}};
  }

  // Returns who came off better.
  int clash() {
    const int mine = choices_[0].id, his = choices_[1].id;
    if (mine == his) {
      for (const int side : sides()) {
        if (bothStand()) hitByTactic(side, 120, ACTION_COLLIDE);
      }
      return fight_.first < 0 ? fight_.below(2) : fight_.first;
    }
    // The tactics differ here, so if mine doesn't beat his, his beats mine.
    const int winner = tacticAgainst(his).id == mine ? LOCATION_ATTRACK : LOCATION_DEFANCE;
    hitByTactic(winner, 250, ACTION_SHOT_DOWN);
    return winner;
  }

  void hitByTactic(int side, int percent, int result) {
    Troop &by = front(side), &on = front(1 - side);
    // On favoured ground the 250 percent of a won clash become 325, unless enemy engines stand in
    // front.
    const bool isFavoured =
        tacticOf(by.landTactic) == choices_[side].id && !fight_.hasBrokenGround(side);
    if (isFavoured) percent = percent * FAVOURED_GROUND / 100;
    const int loss = take(1 - side, on, plainLoss(by, on, percent));
    add(record(side, by, ACTION_COLLIDE), Json::array({record(1 - side, on, result, loss)}));
  }

  void useSkill(int side) {
    Troop& by = front(side);
    --by.skills;
    const SkillForm& skill = SKILLS[by.effect - 1];
    // One roll serves the whole skill: below 10 a defending enemy blocks it, from 94 on it may
    // bounce, and from 80 on a hit is shown as critical, though its loss is no greater. The use is
    // already spent, whatever comes of it.
    const int chance = fight_.below(100);
    const bool isHeld = choices_[1 - side].id == ACTION_SKILL_DEFANCE && isTactic(1 - side);
    if (isHeld && chance < 10)  // seldom: the guide tells beginners to use their skills
      return add(record(side, by, ACTION_SKILL),
                 Json::array({record(1 - side, front(1 - side), ACTION_BLOCK)}));
    // What burns on the ground is told with the first record of each side, so both must be there.
    if (chance >= 94 && suffered_[1 - side].empty()) return bounce(side, skill);

    // A new one is told before anything is seen, so nobody may have been hurt yet.
    Ground& ground = fight_.grounds[1 - side];
    // An old ground may have run out this very round while its last news still waits to be told;
    // the check of suffered_ keeps that from being overwritten.
    if (skill.ground != 0 && ground.type == 0 && actions_.empty() && suffered_[1 - side].empty()) {
      ground = {skill.ground, GROUND_ROUNDS};
      suffered_[1 - side] = groundNews(front(1 - side), ground, 0);
    }
    Json actor = record(side, by, ACTION_SKILL), targets = Json::array();
    // Put on before the losses are reckoned, so inspiration already strengthens this skill. The
    // enemy's state follows his loss and weakens his later blows.
    put(actor, by, skill.onSelf);
    auto& enemies = fight_.sides[1 - side];
    const int rows = std::min<int>(skill.rows, static_cast<int>(enemies.size()));
    for (int row = 0; row < rows; ++row) {
      Troop& on = enemies[row];
      const int loss = take(1 - side, on, skillLoss(by, on, skill.percent));
      targets.push_back(record(1 - side, on, chance >= 80 ? ACTION_CRITIC : ACTION_HIT, loss));
      put(targets.back(), on, skill.onEnemy);
    }
    add(std::move(actor), std::move(targets));
  }

  // His own troop is the one that is hurt, as the target of his own skill.
  void bounce(int side, const SkillForm& skill) {
    Troop& by = front(side);
    const Json actor = record(side, by, ACTION_SKILL);
    // Half the percent, his own skill attack against his own skill defence, and never his last
    // man.
    const int loss = take(side, by, skillLoss(by, by, skill.percent / 2), false);
    Json target = record(side, by, ACTION_BOUNCE, loss);
    target["actionType"] = choices_[1 - side].type;
    target["attackId"] = choices_[1 - side].id;
    add(actor, Json::array({target}));
  }

  void strike(int side) {
    Troop &by = front(side), &on = front(1 - side);
    const int chance = fight_.below(100);
    if (chance < 9) {
      const int result = chance < 6 ? ACTION_DODGE : ACTION_MISS;
      return add(strikeOf(side, by), Json::array({record(1 - side, on, result)}));
    }
    const auto [result, percent] = outcome(by, on, chance);
    const int loss = take(1 - side, on, plainLoss(by, on, percent));
    Json actor = strikeOf(side, by);
    if (chance >= 96 && by.left > 1) {
      const int back = take(side, by, loss / 5, false);
      // The record was made before the men thrown back were lost, so his strength is set again.
      actor["curHp"] = by.left;
      actor["extraInfo"] = {
          {"HeroId", by.id}, {"CurHp", by.left}, {"Result", ACTION_REVERSE}, {"Hp", back}};
    }
    add(std::move(actor), Json::array({record(1 - side, on, result, loss)}));
  }

  // Soldiers strike, whatever their hero has chosen.
  Json strikeOf(int side, const Troop& by) {
    Json actor = record(side, by, ACTION_HIT);
    actor["actionType"] = ACTION_TYPE_SKILL;
    if (!isTactic(side)) actor["attackId"] = 0;
    return actor;
  }

  // strike() has already used up the rolls below 9. From 19 to 39 more than threefold numbers
  // grind, whatever the kind; failing that, 19 to 27 gives archers and engines their special blow.
  static std::pair<int, int> outcome(const Troop& by, const Troop& on, int chance) {
    if (chance < 19) return {ACTION_CRITIC, 170};
    if (chance >= 40) return {ACTION_HIT, 100};
    if (by.left > 3 * on.left) return {ACTION_GRIND, 150};
    if (chance >= 28) return {ACTION_HIT, 100};
    if (by.kind == 2) return {ACTION_XIAOJI, 130};
    return by.kind == 4 ? std::pair(ACTION_PRESS, 130) : std::pair(ACTION_HIT, 100);
  }

  Fight& fight_;
  const Choices choices_;
  std::array<int, 2> returning_{};
  std::array<Json, 2> suffered_{Json::object(), Json::object()};
  Json actions_ = Json::array();
};

}  // namespace

Choice tacticAgainst(int tactic) {
  constexpr int BEATS[] = {ACTION_SKILL_DEFANCE, ACTION_SKILL_RUSH, ACTION_SKILL_ATTRACK};
  // The tactic must be 1, 2 or 3; a skill's id has no entry.
  return {ACTION_TYPE_SKILL, BEATS[tactic - 1]};
}

int Fight::below(int end) {
  // Unsigned numbers may wrap. The lowest bits of such a generator repeat quickly, so they are
  // shifted out. One roll more or less changes everything that follows in the battle; end must be
  // above 0.
  seed = seed * 1664525 + 1013904223;
  return static_cast<int>((seed >> 8) % static_cast<unsigned>(end));
}

Choice Fight::decide(int side) {
  Troop& troop = sides[side].front();
  const Choice choice = troop.plan.type != 0 ? troop.plan : anyTactic();
  if (choice.type == ACTION_TYPE_FUNCTION) {
    // A planned skill is used once, then he holds to this tactic; with no skill left he turns to
    // it at once. Without a plan he rolls anew each round, and a planned tactic stays.
    troop.plan = anyTactic();
    if (troop.skills < 1) return troop.plan;
  }
  return choice;
}

bool Fight::hasBrokenGround(int side) const {
  const auto& enemies = sides[1 - side];
  return !enemies.empty() && enemies.front().kind == 4;
}

Json Fight::play(const Choices& choices) { return Round(*this, choices).play(); }

// The client's pace: they run, feel the ground, meet, show their skills, strike two blows at a
// time, and fall.
Fight::Time Fight::lasts(const Json& actions) {
  Time time = 1200ms + 300ms + 650ms;
  int blows = 0;
  for (const Json& action : actions) {
    const Json &actor = action["attackHero"][0], &targets = action["defenseHeros"];
    if (actor["result"] == ACTION_COLLIDE) {
      // Equal tactics give two such actions, which the client shows as one meeting, so only the
      // first adds time. The loop goes by reference, so the addresses can be compared.
      if (&action == &actions[0]) time += 700ms;
    } else if (actor["result"] != ACTION_SKILL) {
      ++blows;
    } else if (targets[0]["result"] == ACTION_BLOCK) {
      time += 3800ms;
    } else {
      time += 3700ms + 400ms * targets.size();
    }
    if (targets[0]["extraInfo"].contains("GEHeroId")) time += 400ms;
  }
  // An odd blow takes as long as a pair: three blows need 2 * 650 = 1300 ms.
  return time + 650ms * ((blows + 1) / 2);
}
