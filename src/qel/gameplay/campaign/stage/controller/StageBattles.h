#pragma once

#include <string>
#include <vector>

#include "qel/base/server/Request.h"
#include "vosk/Injectable.h"

class BaseStagePoint;
struct BattlePlan;
class BattleRoad;
struct BattleSceneData;
class StageService;
class SystemKeeper;
namespace story {
class StoryDirector;
}

// The way into the battle of a point and back: its stories, its guide, and the popup for the win or the defeat.
class StageBattles : public Injectable {
 public:
  void enter(BaseStagePoint& point, const std::vector<std::string>& loadingList, Callback<void()> entered);
  // Returns how the point's battle runs and ends, for callers that send the request to enter themselves. `battleData`
  // is from the server's answer.
  BattlePlan makePlan(BaseStagePoint& point, const Value& battleData, const std::vector<std::string>& loadingList);
  // Plays a recorded battle of the point's leaderboard: {`rid`, `pointId`, `teamId`}.
  void replay(const BaseStagePoint& point, const Value& params);

  // True if the point of the last battle had been passed before that battle.
  bool getPointHasPass() const { return _lastBattle.wasPassed; }
  // True if the player has won the last battle.
  bool getPointJustPass() const { return _lastBattle.isWon; }
  const std::string& getLastPointId() const { return _lastBattle.pointId; }
  void forgetLastBattle() { _lastBattle = {}; }

  // How a sample battle starts. Sample battles are for developers, and the server doesn't know of them. Their
  // `battleData` is {`playerData`, `logicSeed`, `dataSeed`}.
  struct Start {
    bool isAuto = false;
    std::string speed;  // an empty string keeps the player's own
    std::vector<std::string> loadingList;
  };
  Ref<BattleSceneData> makeBattle(const std::string& pointId, const Value& battleData, const Start& start);
  void startSampleBattle(const std::string& pointId, const Start& start);
  static Value makeSampleTeam();

 private:
  void adjustScene(BattleSceneData& battle, const BaseStagePoint& point,
                   const std::vector<std::string>& loadingList) const;
  void tellStories(const Value& names, Callback<void()> done);
  void showWin(const BaseStagePoint& point, const Value& answer);
  void showDefeat(const BaseStagePoint& point, const Value& course);

  Inject<StageService> _service{this};
  Inject<SystemKeeper> _systemKeeper{this};
  Inject<story::StoryDirector> _storyDirector{this};
  struct {
    std::string pointId;
    bool wasPassed = false, isWon = false;
  } _lastBattle;
};
