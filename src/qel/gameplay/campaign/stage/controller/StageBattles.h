#pragma once

#include <string>
#include <vector>

#include "qel/base/server/Request.h"
#include "vosk/Injectable.h"

class BaseStagePoint;
struct BattlePlan;
class BattleRoad;
struct BattleSceneData;
class HardStagePoint;
class StageService;
class SystemKeeper;
namespace story {
class StoryDirector;
}

// The campaign's way into a point's battle and back: its stories, its guide, the win and the defeat.
class StageBattles : public Injectable {
 public:
  void enter(BaseStagePoint& point, const std::vector<std::string>& loadingList, Callback<void()> entered);
  // One of its two battles, by that team. After the first win the other team lines up.
  void enterHard(HardStagePoint& point, const Value& params, const std::vector<std::string>& loadingList,
                 int teamIndex);
  // A battle of the point's leaderboard: {`rid`, `pointId`, `teamId`}.
  void replay(const BaseStagePoint& point, const Value& params);

  struct LastBattle {
    std::string pointId;
    bool wasPassed = false, isWon = false;
  };
  const LastBattle& getLastBattle() const { return _lastBattle; }
  void forgetLastBattle() { _lastBattle = {}; }

  // A battle of which no server hears, with {`playerData`, `logicSeed`, `dataSeed`}.
  struct Start {
    bool isAuto = false;
    std::string speed;  // "": as the player left it
    bool isSettled = false;
    std::vector<std::string> loadingList;
  };
  Ref<BattleSceneData> makeSample(const std::string& pointId, const Value& battleData, const Start& start);

 private:
  void lineUpOtherTeam(HardStagePoint& point, int teamIndex);
  BattlePlan makePlan(BaseStagePoint& point, const Value& battleData, const std::vector<std::string>& loadingList);
  void adjustScene(BattleSceneData& battle, const BaseStagePoint& point,
                   const std::vector<std::string>& loadingList) const;
  void tellStories(const Value& names, Callback<void()> done);
  void showWin(const BaseStagePoint& point, const Value& answer);
  void showDefeat(const BaseStagePoint& point, const Value& course);

  Inject<StageService> _service{this};
  Inject<SystemKeeper> _systemKeeper{this};
  Inject<story::StoryDirector> _storyDirector{this};
  LastBattle _lastBattle;
};
