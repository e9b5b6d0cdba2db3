#pragma once

#include "qel/battle/core/ai/EnergyRageDrivenStrategy.h"

// Plays for a person: any card that can be played, then the unique skills of the fighters that are
// ready when their turn comes, each once.
class RegularHumanStrategy : public EnergyRageDrivenStrategy {
 public:
  RegularHumanStrategy(BattlePlayer& player, std::shared_ptr<Random> randomizer)
      : EnergyRageDrivenStrategy(player, std::move(randomizer)) {}

  void setActionInterval(int ms) { _actionInterval = ms; }

 protected:
  bool startExertingSkills() override;
  bool exertMoreSkills() override;
  bool startExertingUniqueSkillsDrivenByRage() override { return false; }
  bool exertMoreUniqueSkills(SkillDriver driver) override;

 private:
  std::optional<CardChoice> chooseSkillCard();
  BattleFighter* chooseUnique();

  int _actionInterval = 0;
  // Whether a fighter may still fire in this combo, by the first look at it.
  std::optional<std::map<const BattleFighter*, bool>> _uniqueStatus;
};
