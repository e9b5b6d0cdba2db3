#pragma once

#include "qel/rules/autoChess/ChessCard.h"

// The fight of two rows of cards, front against front. The weaker card falls, and the other goes on with the power that
// it has left. A card that meets the type that it beats counts a quarter more in that meeting.
struct ChessClash {
  struct Meeting {
    // For each side: the index of its card in this meeting, and the power that the card has left afterwards.
    std::array<size_t, 2> cards;
    std::array<int64_t, 2> powersLeft;
  };
  struct Side {
    ChessCards cards;
    // The power of each card, with the side's bonds.
    std::vector<int64_t> powers;
    size_t fallen = 0;

    size_t countStanding() const { return cards.size() - fallen; }
  };

  ChessClash(const ChessSlots& one, const ChessSlots& other);

  // Returns how many lives the clash costs a side: 0 for the winner, and for both if no card is left.
  int getLivesLost(size_t side) const;

  std::array<Side, 2> sides;
  std::vector<Meeting> meetings;
};
