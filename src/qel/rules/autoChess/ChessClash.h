#pragma once

#include "qel/rules/autoChess/ChessCard.h"

// Two rows of cards fight it out, front against front: the weaker card falls, and the other goes on with what it has
// left. Against the type that it beats a card counts a quarter more, for that meeting.
struct ChessClash {
  struct Meeting {
    // For each side: which of its cards, and the power that it has left afterwards.
    std::array<size_t, 2> cards;
    std::array<int64_t, 2> powersLeft;
  };
  struct Side {
    ChessCards cards;
    // With the side's bonds.
    std::vector<int64_t> powers;
    size_t fallen = 0;

    size_t countStanding() const { return cards.size() - fallen; }
  };

  ChessClash(const ChessSlots& one, const ChessSlots& other);

  // Nothing for the winner, and for both when no card is left.
  int getLivesLost(size_t side) const;

  std::array<Side, 2> sides;
  std::vector<Meeting> meetings;
};
