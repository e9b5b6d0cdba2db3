#pragma once

#include <set>

#include "vosk/Actor.h"

class ActivityService;
class ActivitySystem;
class BattleRoad;
class DualPlayerBattleSession;
class StageActivityPoint;
struct BattlePlan;
namespace story {
class StoryDirector;
}

// Leads through a battle in an event's stage: enter, pick a team, fight, settle, result. However the battle ends, the
// player returns to the stage, or home if the event is over.
class StageActivitySystem : public Actor {
 public:
  // Names a difficulty of a point: {`activityId`, `pointId`, `diffId`}.
  using ActInfo = Value;

  using Actor::tryEnter;
  // Opens the main scene anew, with the stage's screen.
  void tryEnter(const std::string& activityId, Value data = {}, Callback<void()> callback = {});
  // Opens the screen on which the player picks a team. `data` is {`pointId`, `diffId`}.
  void tryEnterEmbattleView(const std::string& activityId, const Value& data);
  // Starts the battle. `info` is {`activityId`, `pointId`, `diffId`, `condition`, `response`: {`data`: the answer to
  // the begin request}}, with `combatAttr` for a `stageType` of 2 or 3, else with `combatMean`.
  void enterBattle(const Value& info);
  // Sweeps a point `num` times, or as often as the player's tickets last. The stage's screen shows the answer.
  void requestSweep(const std::string& activityId, const std::string& pointId, const std::string& diffId,
                    const Value& extraArray, int64_t num);

  // Returns null if there is no such point, or if the event isn't open.
  StageActivityPoint* getPointById(std::string_view activityId, std::string_view pointId) const;

  struct HeritageFlags {
    std::vector<std::string> list;
    std::set<std::string> set;
  };
  static HeritageFlags getHeritageFlags(const Value& heroConfig);

 private:
  BattlePlan makePlan(const Value& info, const StageActivityPoint& point);
  void showWinView(const BattleRoad& road, const Value& data, const ActInfo& actInfo);
  void showLoseView(const ActInfo& info, DualPlayerBattleSession& session);
  void showRefusal(const ActInfo& info, int resCode, DualPlayerBattleSession& session);
  void doActivityFinish();
  void goHome() const;

  Inject<ActivitySystem> _activitySystem{this};
  Inject<ActivityService> _service{this};
  Inject<story::StoryDirector> _storyDirector{this};
};
