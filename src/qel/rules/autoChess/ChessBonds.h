#pragma once

#include "qel/rules/autoChess/ChessCard.h"

// The bonds of a row of cards: several different cards of one sect, or of one type, make all cards in the slots
// stronger.
class ChessBonds {
 public:
  struct Bond {
    // The sect or type, such as "SECT3" or "DPS".
    std::string_view key;
    bool isSect;
    int count, fullCount;
    // How much stronger the bond makes the cards; 0 while there are too few cards.
    int percent;
  };

  explicit ChessBonds(const ChessSlots& slots);

  // Returns how many different cards of a sect or type there are, or 0 if there is no such sect or type.
  int getCount(std::string_view sectOrType) const;
  // Returns the bonds of all sects and types that have a card: first the sects in their order, then the types.
  std::vector<Bond> list() const;
  int getTotalPercent() const;

  int64_t raise(int64_t combat) const { return combat * (100 + getTotalPercent()) / 100; }
  // Returns the combat of all cards in the slots, with the bonds.
  int64_t getCombat() const { return raise(_plainCombat); }

 private:
  std::array<int, kChessSects.size()> _sects{};
  std::array<int, kChessTypes.size()> _types{};
  int64_t _plainCombat = 0;
};
