#pragma once

#include "qel/gameplay/heroes/growth/GrowthSystem.h"

class TaskSystem;

// A hero can awaken once: tasks unlock the awakening, and items complete it. The hero then has another look and
// stronger skills.
class AwakenSystem : public GrowthSystem {
 public:
  // Returns "" for a hero who has no awakening.
  static std::string getAwakeId(std::string_view heroId);
  // Returns `Value()` for a hero who has no awakening.
  static const Value& getAwakeConfig(std::string_view heroId);
  // True if the feature is open, the player owns the hero, and the hero can awaken but hasn't done so yet.
  bool isAwakeValidByHeroId(std::string_view heroId) const;
  bool areTasksDone(std::string_view heroId) const;
  // Returns true once for each hero and task, so that a finished task is celebrated a single time.
  bool canShowHeroAwakenTaskFinishAnim(std::string_view heroId, std::string_view taskId);

  // True if the hero can awaken and the player hasn't looked at the awakening yet.
  bool hasRedPointAwakeByGlance(std::string_view heroId) const;
  void markHeroAwakeGlance(std::string_view heroId);

  void requestHeroAwakenUnlock(const std::string& heroId);
  void requestHeroAwakenFinish(const std::string& heroId);

 protected:
  void userInject() override;

 private:
  bool hasRedPointFor(std::string_view heroId) const;
  std::string getGlanceKey(std::string_view heroId) const;

  Inject<TaskSystem> _taskSystem{this};
};
