/*
 * Deals copies of a fighter's prototype cards into its slots by weighted chance. Slots are filled
 * by `refresh` and `renew`, and each change sets a bit in `_changed`, which gathers until
 * `takeChanges` clears it.
 */
#include "qel/battle/core/players/SkillCardWindow.h"

#include <algorithm>

#include "foundation/Random.h"

std::string_view nameOf(CardStatus status) {
  constexpr std::string_view kNames[] = {"norm", "in-use", "used"};
  return kNames[static_cast<int>(status)];
}

SkillCard* SkillCardWindow::getCard(int index) {
  if (index < 1 || index > _slots.size()) return nullptr;
  SkillCard& card = _slots[index - 1];
  return card.isEmpty() ? nullptr : &card;
}

bool SkillCardWindow::isSealed(const SkillCard& card) const {
  // Seals are counted on the prototypes, so a dealt copy is matched to its prototype by skill; its
  // own count may be out of date.
  return std::any_of(_cards.begin(), _cards.end(),
                     [&](const SkillCard& own) { return own.skill == card.skill && own.seals > 0; });
}

bool SkillCardWindow::refresh(int size, Random& random) {
  size = std::min(size, kMostSlots);
  while (_slots.size() < size) _slots.push_back({});
  while (_slots.size() > size) {
    _slots.pop_back();
    // After the pop, the size is the index of the removed slot, so the bit reports a slot that no
    // longer exists.
    _changed |= 1u << _slots.size();
  }
  for (int slot = 0; slot < size; ++slot) {
    if (!_slots[slot].isEmpty() && _slots[slot].status != CardStatus::kUsed) continue;
    // Cleared before the draw, so that the used card no longer counts as dealt and can come back.
    // If nothing can be drawn, the slot stays empty.
    _slots[slot] = {};
    if (const SkillCard* card = draw(random)) _slots[slot] = *card;
    _changed |= 1u << slot;
  }
  return _changed != 0;
}

const SkillCard* SkillCardWindow::draw(Random& random) const {
  auto isDealt = [&](const SkillCard& card) {
    return std::any_of(_slots.begin(), _slots.end(), [&](const SkillCard& dealt) { return dealt.skill == card.skill; });
  };
  auto ownWeightOf = [](const SkillCard& card) { return card.data->hidden ? 0 : card.data->weight; };
  // While a card with weight isn't dealt, dealt ones weigh nothing. Once all of them are dealt,
  // they get their weights back and duplicates appear.
  const bool isAnyLeft = std::any_of(_cards.begin(), _cards.end(),
                                     [&](const SkillCard& card) { return ownWeightOf(card) > 0 && !isDealt(card); });
  double total = 0;
  auto weightOf = [&](const SkillCard& card) { return isAnyLeft && isDealt(card) ? 0 : ownWeightOf(card); };
  for (const SkillCard& card : _cards) total += weightOf(card);
  if (total <= 0) return nullptr;
  double drawn = random.random() * total;
  const SkillCard* last = nullptr;
  for (const SkillCard& card : _cards) {
    const double weight = weightOf(card);
    if (weight <= 0) continue;
    last = &card;
    // Walks through the weights until the drawn number is used up. With weights 1 and 3, a chance
    // of 0.5 gives 2: 1 is left after the first card, -2 after the second, which is taken. If
    // rounding leaves a rest at the end, `last` still holds a card with weight.
    if ((drawn -= weight) < 0) break;
  }
  return last;
}

bool SkillCardWindow::renew(const SkillCard& prototype, Random& random) {
  if (_slots.empty()) return false;
  int slot = -1;
  for (int i = 0; i < _slots.size(); ++i) {
    if (_slots[i].skill == prototype.skill) {
      slot = i;
      break;
    }
    // Remembers the first free slot but searches on, since a later slot may hold the same card and
    // takes precedence.
    if (slot < 0 && (_slots[i].isEmpty() || _slots[i].status == CardStatus::kUsed)) slot = i;
  }
  if (slot < 0) slot = static_cast<int>(random.random(_slots.size())) - 1;
  _slots[slot] = prototype;
  _changed |= 1u << slot;
  return true;
}

void SkillCardWindow::reset() {
  for (int i = 0; i < _slots.size(); ++i) {
    if (_slots[i].isEmpty()) continue;
    _slots[i] = {};
    _changed |= 1u << i;
  }
}

uint32_t SkillCardWindow::takeChanges() {
  const uint32_t changes = _changed;
  _changed = 0;
  return changes;
}

void SkillCardWindow::visitState(StateVisitor& visit) const {
  for (const SkillCard& card : _slots) {
    visit("card", card.isEmpty() ? 0 : card.getId().getHash());
    visit("cardStatus", card.status);
  }
}
