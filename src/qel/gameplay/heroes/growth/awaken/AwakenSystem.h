#pragma once

#include "qel/gameplay/heroes/growth/GrowthSystem.h"

class TaskSystem;

// A hero awakens once: his tasks unlock it, items finish it. He then has another look and stronger skills.
class AwakenSystem : public GrowthSystem {
 public:
  // Empty, and nothing, for a hero who has no awakening.
  static std::string getAwakeId(std::string_view heroId);
  static const Value& getAwakeConfig(std::string_view heroId);
  // The feature is open, he is owned, and his awakening lies ahead.
  bool isAwakeValidByHeroId(std::string_view heroId) const;
  bool areTasksDone(std::string_view heroId) const;
  // True once for each hero and task.
  bool canShowHeroAwakenTaskFinishAnim(std::string_view heroId, std::string_view taskId);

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
