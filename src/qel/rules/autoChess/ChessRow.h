#pragma once

#include <optional>

#include "qel/rules/autoChess/ChessCard.h"

// The shop or the hand as it lies on the table. A card that is taken leaves an empty place until the row closes up, so
// that no other card moves under the finger of a quick player. Moves name a card by its index among those that are
// there.
struct ChessRow {
  ChessCards cards;
  // The numbers of the empty places, rising.
  std::vector<size_t> gaps;

  size_t countPlaces() const { return cards.size() + gaps.size(); }
  // Returns the index of the card at a place, or std::nullopt if the place is empty.
  std::optional<size_t> at(size_t place) const;
  size_t findPlace(size_t index) const;

  // Puts the card behind the others, or into the first gap if it would be out of sight there.
  void add(const ChessCard& card);
  ChessCard take(size_t index);

  Value writeGaps() const;
  void readGaps(const Value& list);
  friend bool operator==(const ChessRow&, const ChessRow&) = default;
};
