#pragma once

#include "qel/gameplay/shared/boards/RankListMediator.h"

class RankSystem;
class StageSystem;

// Who has won a point with the weakest team, each with his battle to watch. {`pointId`}
class StagePointRankMediator : public RankListMediator {
 protected:
  RankBoards makeContent(const Value& data) override;

 private:
  Inject<RankSystem> _rankSystem{this};
  Inject<StageSystem> _stageSystem{this};
};
