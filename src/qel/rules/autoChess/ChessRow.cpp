#include "qel/rules/autoChess/ChessRow.h"

#include <algorithm>

std::optional<size_t> ChessRow::at(size_t place) const {
  const auto next = std::ranges::lower_bound(gaps, place);
  const size_t index = place - static_cast<size_t>(next - gaps.begin());
  if (index >= cards.size() || (next != gaps.end() && *next == place)) return {};
  return index;
}

size_t ChessRow::findPlace(size_t index) const {
  for (const size_t gap : gaps) index += gap <= index;
  return index;
}

void ChessRow::add(const ChessCard& card) {
  while (!gaps.empty() && gaps.back() + 1 == countPlaces()) gaps.pop_back();
  cards.push_back(card);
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
