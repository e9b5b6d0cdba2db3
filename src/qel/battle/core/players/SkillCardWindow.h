#pragma once

#include "qel/battle/core/basics/FixedList.h"
#include "qel/battle/core/basics/StateVisitor.h"
#include "qel/battle/core/players/SkillCard.h"

class Random;

// The cards of one fighter that its player can play now. Slots count from 1.
class SkillCardWindow {
 public:
  static constexpr int kMostSlots = 6, kMostCards = 12;

  // Adds a card to those that can be dealt. Hidden cards never are.
  void addCard(const SkillCard& card) { _cards.push_back(card); }
  const FixedList<SkillCard, kMostCards>& getAllCards() const { return _cards; }
  // Changes the number of buffs that seal a card. `place` is the card's index in `getAllCards`.
  void seal(int place, int change) { _cards[place].seals += change; }
  bool isSealed(const SkillCard& card) const;

  int getMaxIndex() const { return _slots.size(); }
  // Returns null if the slot is empty or doesn't exist.
  SkillCard* getCard(int index);
  const SkillCard* getCard(int index) const { return const_cast<SkillCardWindow*>(this)->getCard(index); }

  // Sets the number of slots, and fills empty and used ones with cards drawn by their weights. No card is dealt twice
  // while others are left. Returns true if any slot has changed since the last `takeChanges`.
  bool refresh(int size, Random& random);
  // Puts a fresh copy of a card into the window: where the card is now, else into an empty or used slot, else into one
  // chosen by chance. Returns false if the window has no slots.
  bool renew(const SkillCard& prototype, Random& random);
  void setStatus(int index, CardStatus status) { _slots[index - 1].status = status; }
  // Empties all slots.
  void reset();
  // Returns the slots that have changed since the last call, as a mask with bit 0 for slot 1.
  uint32_t takeChanges();
  void visitState(StateVisitor& visit) const;

 private:
  const SkillCard* draw(Random& random) const;

  FixedList<SkillCard, kMostCards> _cards;
  FixedList<SkillCard, kMostSlots> _slots;
  uint32_t _changed = 0;
};
