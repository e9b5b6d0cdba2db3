/*
 * Translates between places on the table, which include the gaps, and indices into `cards`, which
 * don't. The translation relies on `gaps` being in rising order, which `add` and `take` preserve.
 */
#include "qel/rules/autoChess/ChessRow.h"

#include <algorithm>

std::optional<size_t> ChessRow::at(size_t place) const {
  const auto next = std::ranges::lower_bound(gaps, place);
  // The gaps before the place don't count: with gaps 1 and 3, place 2 holds card 1.
  const size_t index = place - static_cast<size_t>(next - gaps.begin());
  if (index >= cards.size() || (next != gaps.end() && *next == place)) return {};
  return index;
}

size_t ChessRow::findPlace(size_t index) const {
  // Each gap passed can push the card onto the next one: with gaps 1 and 3, index 2 becomes 3 and
  // then 4.
  for (const size_t gap : gaps) index += gap <= index;
  return index;
}

void ChessRow::add(const ChessCard& card) {
  constexpr size_t kPlacesInSight = 5;
  while (!gaps.empty() && gaps.back() + 1 == countPlaces()) gaps.pop_back();
  if (gaps.empty() || countPlaces() < kPlacesInSight) return cards.push_back(card);
  // All places before the first gap are taken.
  cards.insert(cards.begin() + static_cast<ptrdiff_t>(std::min(gaps.front(), cards.size())), card);
  // One more card and one gap less leave everything behind at its place.
  gaps.erase(gaps.begin());
}

ChessCard ChessRow::take(size_t index) {
  const size_t place = findPlace(index);
  gaps.insert(std::ranges::lower_bound(gaps, place), place);
  const ChessCard card = cards[index];
  cards.erase(cards.begin() + static_cast<ptrdiff_t>(index));
  return card;
}

Value ChessRow::writeGaps() const {
  Value list = Value::list();
  for (const size_t gap : gaps) list.add(gap);
  return list;
}

void ChessRow::readGaps(const Value& list) {
  gaps.clear();
  for (const Value& gap : list.items()) gaps.push_back(static_cast<size_t>(gap.asInt()));
}
