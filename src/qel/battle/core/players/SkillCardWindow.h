#pragma once

#include "qel/battle/core/basics/FixedList.h"
#include "qel/battle/core/basics/StateVisitor.h"
#include "qel/battle/core/players/SkillCard.h"

class Random;

// The cards of one fighter that its player can play now. Slots count from 1.
class SkillCardWindow {
 public:
  static constexpr int kMostSlots = 6, kMostCards = 12;

  // A card of the fighter; hidden ones are never dealt.
  void addCard(const SkillCard& card) { _cards.push_back(card); }
  const FixedList<SkillCard, kMostCards>& getAllCards() const { return _cards; }
  // How many buffs seal a card, by its place among all cards.
  void seal(int place, int change) { _cards[place].seals += change; }
  bool isSealed(const SkillCard& card) const;

  int getMaxIndex() const { return _slots.size(); }
  // Null when the slot is empty.
  SkillCard* getCard(int index);
  const SkillCard* getCard(int index) const { return const_cast<SkillCardWindow*>(this)->getCard(index); }

  // Fills empty and used slots with cards drawn by their weights, none twice while others are left.
  // Gives whether anything changed since the last `takeChanges`.
  bool refresh(int size, Random& random);
  // Puts a fresh copy of the card where one stands, else in an empty or used slot, else anywhere.
  // False in a window without slots.
  bool renew(const SkillCard& prototype, Random& random);
  void setStatus(int index, CardStatus status) { _slots[index - 1].status = status; }
  // Empties all slots.
  void reset();
  // A mask of the slots that changed since the last call.
  uint32_t takeChanges();
  void visitState(StateVisitor& visit) const;

 private:
  const SkillCard* draw(Random& random) const;

  FixedList<SkillCard, kMostCards> _cards;
  FixedList<SkillCard, kMostSlots> _slots;
  uint32_t _changed = 0;
};
