#pragma once

#include "qel/gameplay/miniGame/model/rank/MiniGameRankRecord.h"
#include "qel/gameplay/rank/model/BaseRankRecord.h"
#include "qel/gameplay/rank/view/RankCell.h"

// A mini-game's row on the leaderboard screen.
class MiniGameRankCell : public NewBaseRankCell {
 public:
  using NewBaseRankCell::NewBaseRankCell;

 protected:
  Columns getColumns(const BaseRankRecord& record) const override {
    return {"", std::to_string(static_cast<const MiniGameRankRecord&>(record).getScore())};
  }
};
