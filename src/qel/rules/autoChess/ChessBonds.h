#pragma once

#include "qel/rules/autoChess/ChessCard.h"

// Different cards of one sect, or of one type, make all cards in the slots stronger.
class ChessBonds {
 public:
  struct Bond {
    // "SECT3" or "DPS".
    std::string_view key;
    bool isSect;
    int count, fullCount;
    // 0 while there are too few.
    int percent;
  };

  explicit ChessBonds(const ChessSlots& slots);

  // 0 for a word that is no sect or type.
  int getCount(std::string_view sectOrType) const;
  // Of all that have a card: the sects in their order, then the types.
  std::vector<Bond> list() const;
  int getTotalPercent() const;

  int64_t raise(int64_t combat) const { return combat * (100 + getTotalPercent()) / 100; }
  // Of all the slots' cards together.
  int64_t getCombat() const { return raise(_plainCombat); }

 private:
  std::array<int, kChessSects.size()> _sects{};
  std::array<int, kChessTypes.size()> _types{};
  int64_t _plainCombat = 0;
};
