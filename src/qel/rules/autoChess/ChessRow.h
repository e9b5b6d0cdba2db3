#pragma once

#include <optional>

#include "qel/rules/autoChess/ChessCard.h"

// A shop or a hand as it lies on the table. A card that goes leaves its place empty until the row closes up, so that no
// other comes under the finger of a quick player. Moves name a card by its number among those that are there.
struct ChessRow {
  ChessCards cards;
  // The empty places, in order.
  std::vector<size_t> gaps;

  size_t countPlaces() const { return cards.size() + gaps.size(); }
  // Which of the cards lies there; nothing in an empty place.
  std::optional<size_t> at(size_t place) const;
  size_t findPlace(size_t index) const;

  // Behind the others, or in the first gap when that would be out of sight.
  void add(const ChessCard& card);
  ChessCard take(size_t index);

  Value writeGaps() const;
  void readGaps(const Value& list);
  friend bool operator==(const ChessRow&, const ChessRow&) = default;
};
