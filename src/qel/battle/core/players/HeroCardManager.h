#pragma once

#include <cstdint>

#include "qel/battle/core/basics/StateVisitor.h"

class BattlePlayer;
struct BattleContext;
struct FighterData;

// A player's substitutes. Two of them wait in slots and can enter the battle. When one does, the next in order takes
// the slot, and a cool-down begins. It lasts some battle time, or some of the player's own turns.
class HeroCardManager {
 public:
  HeroCardManager(BattlePlayer& player, BattleContext& context) : _player(player), _context(context) {}

  void startup(bool countsTurns);
  // Ends a cool-down that is over.
  void update(int64_t logicTime);
  // Called when a turn of the player begins.
  void nextTurn();

  static constexpr int getWindowSize() { return kSlots; }
  // Returns the substitute in a slot, or null if the slot is empty. Slots count from 1.
  const FighterData* getCardInWindow(int index) const;
  bool isCoolingDown() const { return _isCoolingDown; }
  // Takes the substitute out of its slot, which must not be empty, and starts the cool-down.
  const FighterData& useCard(int index);

  void visitState(StateVisitor& visit) const {
    visit("substitutesUsed", _next);
    visit("spawnCooldownEnd", _coolDownEnd);
  }

 private:
  static constexpr int kSlots = 2;

  void fillSlot(int slot);
  void startCoolDown(int duration);
  void recordCoolDown(int passed) const;

  BattlePlayer& _player;
  BattleContext& _context;
  int _slots[kSlots] = {-1, -1};  // indexes into the player's candidates
  int _next = 0;
  bool _countsTurns = false, _isCoolingDown = false;
  int _coolDown = 0;         // the whole length of the cool-down
  int64_t _coolDownEnd = 0;  // in logic time, or the number of the turn
  int _turn = 0;
};
