#pragma once

#include "qel/rules/ActivityPlayRules.h"
#include "vosk/Actor.h"

class ActivitySystem;
class DevelopSystem;
class PotentialTreasureActivity;

// Tells the stone's screen to show how the next layer cracks.
DEFINE_EVENT(EVT_POTENTIALACTIVITY_CONTINUE_ANIM);

// The requests of the treasure stone and its offer of the day. It also keeps the player's choices for it on this
// device.
class PotentialTreasureSystem : public Actor {
 public:
  // The answers to these requests reach the screens as EVT_ACTIVITY_DOACTIVITY_SUCC.
  void requestPotentialTreasureGravel(std::string_view activityId, TreasureRules::DrawType costType = {});
  void requestPotentialTreasureGetReward(std::string_view activityId, int rewardType = 0);
  void requestPotentialTreasureContinueOpen(std::string_view activityId);
  void requestPotentialTreasureDoubleReward(std::string_view activityId);
  // Dispatches EVT_POTENTIALACTIVITY_CONTINUE_ANIM.
  void PotentialTreasureContinueAnim();

  // Returns today's offer. A day begins at five in the morning.
  Value gePotentialWeekDay(std::string_view activityId) const;
  // Returns the diamonds for skipping a cool-down of which `laveTime` seconds are left.
  int64_t getFreeCostDiomand(std::string_view activityId, int64_t laveTime) const;

  using Actor::hasRedPoint;
  // True if a free draw is ready.
  bool hasRedPoint(std::string_view activityId) const;

  bool getSkipAnimStatus() const;
  void setSkipAnimStatus(bool skips);
  bool getSkipCostWindows() const;
  void setSkipCostWindows(bool skips);
  bool getPotentialTreasureStoneGuide(std::string_view activityId) const;
  void noteStoneGuideDone();

 private:
  PotentialTreasureActivity* find(std::string_view activityId) const;
  std::string getOwnKey(std::string_view name) const;

  Inject<ActivitySystem> _activitySystem{this};
  Inject<DevelopSystem> _developSystem{this};
};
