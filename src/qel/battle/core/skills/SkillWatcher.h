#pragma once

class ActionEnv;

// Watches every skill run, for the trials of skill scripts.
class ISkillWatcher {
 public:
  // Called before and after each step and each delayed call. If `willStep` throws, that counts as an error of the step.
  virtual void willStep(const ActionEnv& run) = 0;
  virtual void didStep(const ActionEnv& run) = 0;
  // Called when an action without a duration has run for the longest time that is allowed, and ends for that reason.
  virtual void didTimeOut(const ActionEnv& run) = 0;
  // True if every chance that a script tests shall come true, unless it is 0.
  virtual bool areChancesCertain() const = 0;

 protected:
  ~ISkillWatcher() = default;
};
