#pragma once

#include "foundation/Value.h"

// The page of the season's leaderboard that has arrived last.
class BattleChessPvpRank {
 public:
  void syncData(const Value& data) {
    _rows = data["lb"];
    _ownRow = data["pr"];
  }

  const Value& getRows() const { return _rows; }
  const Value& getOwnRow() const { return _ownRow; }

 private:
  Value _rows, _ownRow;
};
