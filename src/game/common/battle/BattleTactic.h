// Which tactic beats which, and what a hero has to choose from.
#pragma once

#include <optional>

#include "game/net/protocol/Long.h"

struct BattleTactic {
  int actionType = 0, attackId = 0;
  bool operator==(const BattleTactic&) const = default;

  static const BattleTactic SKILL;  // the hero's own
  static BattleTactic of(int attackId);

  static int answerTo(int attackId);  // 0 when nothing beats it

  // What the game chooses for the player: the skill, or what beats the tactic seen over the enemy's
  // front, or one by chance, from 0 to 1.
  static BattleTactic automatic(const Long& heroUUID, double chance);
  // What a beginner is pointed at; nothing when the enemy's tactic isn't known.
  static std::optional<BattleTactic> advice(const Long& heroUUID);

  // The picture's number for rush, attack or defence: a terrain tactic has one of its own, unless
  // the enemy breaks it.
  static int iconOf(int attackId, const Long& heroUUID);
  static bool isTerrain(int icon) { return icon > 1003; }

  static bool hasSkill(const Long& heroUUID);
  static void useSkill(const Long& heroUUID);
};
