#pragma once

class ActionEnv;

// Looks over the shoulder of every skill run. Only trials of scripts have one.
class ISkillWatcher {
 public:
  // Around each step and each delayed call; what `willStep` throws counts as thrown by the step.
  virtual void willStep(const ActionEnv& run) = 0;
  virtual void didStep(const ActionEnv& run) = 0;
  // An action without a duration was cut off because no step ended it.
  virtual void didTimeOut(const ActionEnv& run) = 0;
  // Whatever may happen by a script's chance does.
  virtual bool areChancesCertain() const = 0;

 protected:
  ~ISkillWatcher() = default;
};
