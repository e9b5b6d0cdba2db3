#pragma once

#include "qel/rules/ActivityPlayRules.h"
#include "vosk/Actor.h"

class ActivitySystem;
class DevelopSystem;
class PotentialTreasureActivity;

// The stone's screen is to crack the next layer.
DEFINE_EVENT(EVT_POTENTIALACTIVITY_CONTINUE_ANIM);

// The requests of the treasure stone, its offer of the day, and what the player has chosen for it on this device.
class PotentialTreasureSystem : public Actor {
 public:
  // Screens follow EVT_ACTIVITY_DOACTIVITY_SUCC.
  void requestPotentialTreasureGravel(std::string_view activityId, TreasureRules::DrawType costType = {});
  void requestPotentialTreasureGetReward(std::string_view activityId, int rewardType = 0);
  void requestPotentialTreasureContinueOpen(std::string_view activityId);
  void requestPotentialTreasureDoubleReward(std::string_view activityId);
  void PotentialTreasureContinueAnim();

  // The day's offer; a day begins at five.
  Value gePotentialWeekDay(std::string_view activityId) const;
  // For so many seconds of the cool-down.
  int64_t getFreeCostDiomand(std::string_view activityId, int64_t laveTime) const;

  using Actor::hasRedPoint;
  // A free draw is ready.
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
