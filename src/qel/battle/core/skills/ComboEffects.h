#pragma once

#include <cstdint>
#include <deque>

#include "qel/battle/core/skills/BattleSkill.h"

class BattleFighter;
class BattlePlayer;
struct BattleContext;

// The extras that a player earns by playing cards of certain costs in a row. Each comes at most once in
// a combo, run by the fighter whose card completed the row.
class ComboEffects {
 public:
  ComboEffects(BattlePlayer& player, BattleContext& context) : _player(player), _context(context) {}

  void beginCombo();
  // After each card; `cost` from 1 to 3.
  void cardPlayed(BattleFighter& fighter, int cost);

 private:
  // The longest row that the last costs make up; of equal ones the first.
  const ComboEffectRule* findRule() const;
  void fire(const ComboEffectRule& rule, BattleFighter& fighter);

  BattlePlayer& _player;
  BattleContext& _context;
  uint64_t _costs = 0;  // of the combo's cards, two bits each, the last one lowest
  int _count = 0;
  uint64_t _fired = 0;              // a bit for each rule
  std::deque<BattleSkill> _skills;  // stay until the battle ends, for runs that use them
};
