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

// The road through a fight of an event's stage: enter, embattle, fight, settle, result. However it ends, it leads back
// to the stage, or home when the event is over.
class StageActivitySystem : public Actor {
 public:
  // {`activityId`, `pointId`, `diffId`}
  using ActInfo = Value;

  using Actor::tryEnter;
  // Opens the main scene anew, with the stage.
  void tryEnter(const std::string& activityId, Value data = {}, Callback<void()> callback = {});
  // {`pointId`, `diffId`}
  void tryEnterEmbattleView(const std::string& activityId, const Value& data);
  // {`activityId`, `pointId`, `diffId`, `combatMean` or for a `stageType` of 2 or 3 `combatAttr`, `condition`,
  // `response` {`data`: the begin answer}}
  void enterBattle(const Value& info);
  // With fewer tickets than that, as often as they last. The stage's screen hears the answer.
  void requestSweep(const std::string& activityId, const std::string& pointId, const std::string& diffId,
                    const Value& extraArray, int64_t num);

  // Nothing unless the event is open.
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
