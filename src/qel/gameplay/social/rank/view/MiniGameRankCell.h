/*
 * Fills a mini-game's row with its score.
 */
#pragma once

#include "qel/gameplay/social/rank/model/BaseRankRecord.h"
#include "qel/gameplay/social/rank/model/MiniGameRankRecord.h"
#include "qel/gameplay/social/rank/view/RankCell.h"

// A mini-game's row on the leaderboard screen.
class MiniGameRankCell : public NewBaseRankCell {
 public:
  using NewBaseRankCell::NewBaseRankCell;

 protected:
  // The score stands unshortened in the second column. The cast is unchecked, so the record must
  // be a `MiniGameRankRecord`, as `kRankConfig` pairs them.
  Columns getColumns(const BaseRankRecord& record) const override {
    return {"", std::to_string(static_cast<const MiniGameRankRecord&>(record).getScore())};
  }
};
