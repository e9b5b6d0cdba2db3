#pragma once

#include "qel/gameplay/shared/boards/RankListMediator.h"

class RankSystem;
class StageSystem;

// The leaderboard of the weakest teams that have won a point, each with its battle to watch. Its data is {`pointId`}.
class StagePointRankMediator : public RankListMediator {
 protected:
  RankBoards makeContent(const Value& data) override;

 private:
  Inject<RankSystem> _rankSystem{this};
  Inject<StageSystem> _stageSystem{this};
};
