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

// The campaign's way into a point's battle and back: its stories, its guide, the win and the defeat.
class StageBattles : public Injectable {
 public:
  void enter(BaseStagePoint& point, const std::vector<std::string>& loadingList, Callback<void()> entered);
  // The same for whoever asks the server himself: what comes of its answer's `battleData`.
  BattlePlan makePlan(BaseStagePoint& point, const Value& battleData, const std::vector<std::string>& loadingList);
  // A battle of the point's leaderboard: {`rid`, `pointId`, `teamId`}.
  void replay(const BaseStagePoint& point, const Value& params);

  // Of the last battle's point: it had been passed before; it was passed just now.
  bool getPointHasPass() const { return _lastBattle.wasPassed; }
  bool getPointJustPass() const { return _lastBattle.isWon; }
  const std::string& getLastPointId() const { return _lastBattle.pointId; }
  void forgetLastBattle() { _lastBattle = {}; }

  // For looking at battles of which no server hears, with {`playerData`, `logicSeed`, `dataSeed`}.
  struct Start {
    bool isAuto = false;
    std::string speed;  // "": as the player left it
    bool isSettled = false;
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
