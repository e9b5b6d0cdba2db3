#pragma once

#include <cstdint>
#include <deque>

#include "qel/battle/core/skills/BattleSkill.h"

class BattleFighter;
class BattlePlayer;
struct BattleContext;

// Extra skills that a player earns by playing cards of certain costs in a row. Each runs at most once in a combo. The
// fighter whose card completed the row carries it out.
class ComboEffects {
 public:
  ComboEffects(BattlePlayer& player, BattleContext& context) : _player(player), _context(context) {}

  void beginCombo();
  // Called after each card of the combo. `cost` is from 1 to 3.
  void cardPlayed(BattleFighter& fighter, int cost);

 private:
  // Returns the rule with the longest row that the last costs make up, the first of equally long ones. Rules that have
  // run in this combo don't count. Null if there is none.
  const ComboEffectRule* findRule() const;
  void fire(const ComboEffectRule& rule, BattleFighter& fighter);

  BattlePlayer& _player;
  BattleContext& _context;
  uint64_t _costs = 0;  // the costs of the combo's cards, two bits each, the last one lowest
  int _count = 0;
  uint64_t _fired = 0;              // a bit for each rule
  std::deque<BattleSkill> _skills;  // kept until the battle ends, since runs may still use them
};
