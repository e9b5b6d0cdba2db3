#pragma once

#include "foundation/Value.h"

// A row of one of the two leaderboards of auto chess: the best runs, and the strongest card tables.
class AutoChessRankRecord {
 public:
  void synchronize(const Value& data) { _row = data; }

  // Returns the best stage that the player has won, or the power of the player's card table.
  int64_t getValue() const { return _row["value"].asInt(); }
  // Returns the combat with which the player has won the best stage.
  int64_t getStageCombat() const { return _row["second"].asInt(); }
  // Returns the row as the server has sent it, for `RankRow::fromServer`.
  const Value& getRow() const { return _row; }

 private:
  Value _row;
};
