#pragma once

#include "qel/battle/core/FixedList.h"
#include "qel/battle/core/SkillCard.h"

class BattleRandom;

// The cards of one fighter that its player can play now. Slots count from 1.
class SkillCardWindow {
 public:
  static constexpr int kMostSlots = 6, kMostCards = 12;

  // A card of the fighter; hidden ones are never dealt.
  void addCard(const SkillCard& card) { _cards.push_back(card); }
  const FixedList<SkillCard, kMostCards>& getAllCards() const { return _cards; }

  int getMaxIndex() const { return _slots.size(); }
  // Null when the slot is empty.
  SkillCard* getCard(int index);
  const SkillCard* getCard(int index) const { return const_cast<SkillCardWindow*>(this)->getCard(index); }

  // Fills empty and used slots, each card by its weight, none twice while others are left. Gives
  // whether anything changed; the changed slots are marked until `takeChanges`.
  bool refresh(int size, BattleRandom& random);
  // Puts a fresh copy of the card where one stands, else in an empty or used slot, else anywhere.
  void renew(const SkillCard& prototype, BattleRandom& random);
  void setStatus(int index, CardStatus status) { _slots[index - 1].status = status; }
  void reset();
  // A mask of the slots that changed since the last call.
  uint32_t takeChanges();

 private:
  FixedList<SkillCard, kMostCards> _cards;
  FixedList<SkillCard, kMostSlots> _slots;
  uint32_t _changed = 0;
};
