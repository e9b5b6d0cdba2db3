#pragma once

#include "qel/battle/core/ai/OperatingStrategy.h"

// What starts or carries on a series of unique skills.
enum class SkillDriver { kEnergy, kRage };

// Plays a side by what it has: energy for cards, full rage for unique skills. Subclasses decide what is
// played; each decision tells whether something was.
class EnergyRageDrivenStrategy : public OperatingStrategy {
 public:
  void step(int frameInterval) override;

 protected:
  EnergyRageDrivenStrategy(BattlePlayer& player, std::shared_ptr<Random> randomizer)
      : OperatingStrategy(player, std::move(randomizer)) {}

  // A new series begins, with a card or with a unique skill.
  virtual bool startExertingSkills() = 0;
  virtual bool startExertingUniqueSkillsDrivenByRage() = 0;
  // The own combo goes on.
  virtual bool exertMoreSkills() = 0;
  virtual bool exertMoreUniqueSkills(SkillDriver driver) = 0;

  // Before an action, as the mode says.
  void switchTarget();

  AIConfig::TargetMode _targetSelectionMode = AIConfig::kNoChange;

 private:
  bool _isInSeries = false;
  bool _isPlayingCards = false;  // the unique skills close a series: no card follows them
  SkillDriver _driver = SkillDriver::kEnergy;
};
