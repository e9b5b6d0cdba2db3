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
  // Starts a battle of the team `teamIndex`. If it was the first of the two and is won, the player lines up the other
  // team. `params` is {`mapId`, `pointId`, `params` {`firstBattle`, `currTeam`: a team's id, and each team by its id}}.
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
