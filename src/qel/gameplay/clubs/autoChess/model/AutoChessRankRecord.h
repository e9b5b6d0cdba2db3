#pragma once

#include "foundation/Value.h"

// A row of one of the two leaderboards.
class AutoChessRankRecord {
 public:
  void synchronize(const Value& data) { _row = data; }

  // The best stage won, or the card table's power.
  int64_t getValue() const { return _row["value"].asInt(); }
  // With which that stage was won.
  int64_t getStageCombat() const { return _row["second"].asInt(); }
  // Who he is, in the form that all leaderboards share.
  const Value& getRow() const { return _row; }

 private:
  Value _row;
};
