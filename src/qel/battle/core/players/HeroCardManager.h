#pragma once

#include <cstdint>

#include "qel/battle/core/basics/StateVisitor.h"

class BattlePlayer;
struct BattleContext;
struct FighterData;

// A player's substitutes. The first two wait in slots and can be fielded; whoever enters is replaced by
// the next in order and brings a cool-down: in battle time, or in own turns.
class HeroCardManager {
 public:
  HeroCardManager(BattlePlayer& player, BattleContext& context) : _player(player), _context(context) {}

  void startup(bool countsTurns);
  // Ends a cool-down that is over.
  void update(int64_t logicTime);
  // The player's turn begins.
  void nextTurn();

  // Slots count from 1; null when one is empty.
  static constexpr int getWindowSize() { return kSlots; }
  const FighterData* getCardInWindow(int index) const;
  bool isCoolingDown() const { return _isCoolingDown; }
  // Takes the substitute out of its slot.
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
  int _coolDown = 0;         // its whole length
  int64_t _coolDownEnd = 0;  // logic time, or the turn
  int _turn = 0;
};
