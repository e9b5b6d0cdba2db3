#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"

// How a battle went on the server. Side A is the player's, or the attacker's.
struct FoughtBattle {
  enum Side { kOwn, kRival };

  Value battle;
  // What was given to `Battles::begin`.
  Value modeData;
  // It counts for that day, also when it ends on the next.
  int64_t begunAt = 0;
  // The session's, as the server has fought it.
  Value summary;
  // What the players did; nothing when both sides were automatic.
  Value inputs;
  bool isWon = false;
  std::string playerIds[2];

  bool hasWon() const { return isWon; }
  int64_t getDurationMs() const { return summary["statist"]["duration"].asInt(); }
  // Of all its fighters together, 0 to 1.
  double getHealthLeft(Side side = kOwn) const;
  double getFullHealth(Side side = kOwn) const;
  // The same by hero id, as `BattleTeams::Changes` takes it.
  Value getHealthOfHeroes(Side side = kOwn) const;
  // Hero ids.
  std::vector<std::string> getFallen(Side side = kOwn) const;
  int64_t getDamageDealt(Side side = kOwn) const;
};
