#pragma once

#include "qel/battle/core/ai/OperatingStrategy.h"

// What a series of skills began with: a card, paid with energy, or a unique skill, paid with rage.
enum class SkillDriver { kEnergy, kRage };

// Plays a side by what it has: energy for cards, full rage for unique skills. Subclasses choose what is played.
class EnergyRageDrivenStrategy : public OperatingStrategy {
 public:
  void step(int frameInterval) override;

 protected:
  EnergyRageDrivenStrategy(BattlePlayer& player, std::shared_ptr<Random> randomizer)
      : OperatingStrategy(player, std::move(randomizer)) {}

  // Begin a new series, with a card or with a unique skill. Return false if there is nothing to begin with.
  virtual bool startExertingSkills() = 0;
  virtual bool startExertingUniqueSkillsDrivenByRage() = 0;
  // Continue the side's combo with another card or unique skill.
  virtual bool exertMoreSkills() = 0;
  virtual bool exertMoreUniqueSkills(SkillDriver driver) = 0;

  // Changes the target by chance, if the selection mode says so. Call it before each action.
  void switchTarget();

  AIConfig::TargetMode _targetSelectionMode = AIConfig::kNoChange;

 private:
  bool _isInSeries = false;
  bool _isPlayingCards = false;  // false once the series has come to unique skills, which no card follows
  SkillDriver _driver = SkillDriver::kEnergy;
};
