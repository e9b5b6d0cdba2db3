#pragma once

struct BattleContext;

// A part of the battle logic that looks after one thing: health, rage, buffs, formation, skills.
class BattleSubSystem {
 public:
  explicit BattleSubSystem(BattleContext& context) : _context(context) {}
  BattleSubSystem(const BattleSubSystem&) = delete;
  BattleSubSystem& operator=(const BattleSubSystem&) = delete;

 protected:
  BattleContext& _context;
};
