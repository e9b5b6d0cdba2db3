#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "foundation/Value.h"
#include "qel/gameplay/social/rank/model/MiniGameRankRecord.h"
#include "qel/rules/miniGame/MiniGameRules.h"

// The page of a mini-game's leaderboard that was loaded last.
class MiniGameRank {
 public:
  static constexpr int64_t kPageSize = 20;

  explicit MiniGameRank(std::string_view gameType = {}) : _gameType(gameType) {}

  // Takes a page: {`rows`, `self`: the player's own row}.
  void synchronize(const Value& page) {
    _rows.clear();
    for (const Value& row : page["rows"].items()) _rows.push_back(makeRecord(row));
    _own = makeRecord(page["self"]);
    _isFresh = true;
  }

  const std::vector<Ref<MiniGameRankRecord>>& getRows() const { return _rows; }
  const Ref<MiniGameRankRecord>& getOwn() const { return _own; }
  // Returns true once for each page, the first time that it is shown.
  bool takeFresh() { return std::exchange(_isFresh, false); }

 private:
  Ref<MiniGameRankRecord> makeRecord(const Value& row) const {
    Ref<MiniGameRankRecord> record;
    if (_gameType == MiniGameType::kPlaneWar)
      record = make<MiniGamePlaneRankRecord>();
    else if (_gameType == MiniGameType::kJump)
      record = make<MiniGameJumpRankRecord>();
    else
      record = make<MiniGameRankRecord>();
    record->synchronize(row);
    return record;
  }

  std::string _gameType;
  std::vector<Ref<MiniGameRankRecord>> _rows;
  Ref<MiniGameRankRecord> _own;
  bool _isFresh = false;
};

using ClubMiniGameRank = MiniGameRank;
