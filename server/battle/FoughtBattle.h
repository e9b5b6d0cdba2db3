#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"

// How a battle went on the server. Side A is the player, or the attacker.
struct FoughtBattle {
  enum Side { kOwn, kRival };

  Value battle;
  // The data that the mode gave to `Battles::begin`.
  Value modeData;
  // When the battle began, in server seconds, or 0 if it was fought by `Battles::fight`. The battle counts for that
  // day, even if it ends on the next.
  int64_t begunAt = 0;
  // The session's summary, from the battle as the server has fought it.
  Value summary;
  // What the players did, or `Value()` if both sides were automatic.
  Value inputs;
  bool isWon = false;
  std::string playerIds[2];

  bool hasWon() const { return isWon; }
  int64_t getDurationMs() const { return summary["statist"]["duration"].asInt(); }
  // Returns the share of their health that all fighters of a side together have left, from 0 to 1.
  double getHealthLeft(Side side = kOwn) const;
  double getFullHealth(Side side = kOwn) const;
  // Returns the share of health that each hero of a side has left, by hero id, as `BattleTeams::Changes` takes it.
  Value getHealthOfHeroes(Side side = kOwn) const;
  // Returns the ids of the heroes who have fallen.
  std::vector<std::string> getFallen(Side side = kOwn) const;
  int64_t getDamageDealt(Side side = kOwn) const;
};
