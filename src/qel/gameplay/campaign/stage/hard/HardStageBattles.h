#pragma once

#include <string>
#include <vector>

#include "foundation/Callback.h"
#include "foundation/Value.h"
#include "vosk/Injectable.h"

class HardStagePoint;
class StageBattles;
class StageService;
class StageSystem;
namespace story {
class StoryDirector;
}

// The two battles that a hard point takes in a row, each by a team of its own.
class HardStageBattles : public Injectable {
 public:
  // One of them, by that team; after the first win the other team lines up. {`mapId`, `pointId`, `params`: the teams
  // by their ids, `firstBattle`, `currTeam`}
  void requestEnterHardStage(const Value& params, const std::vector<std::string>& loadingList, int teamIndex);
  void requestSaveHardTeam(const std::string& mapId, const std::string& pointId, const Value& teams,
                           Callback<void()> callback, bool blockUI);
  // Gives up the run between its two battles.
  void requestLeaveHardStage(const std::string& mapId, const std::string& pointId);

 private:
  void lineUpOtherTeam(HardStagePoint& point, int teamIndex);

  Inject<StageBattles> _battles{this};
  Inject<StageService> _service{this};
  Inject<StageSystem> _stageSystem{this};
  Inject<story::StoryDirector> _storyDirector{this};
};
