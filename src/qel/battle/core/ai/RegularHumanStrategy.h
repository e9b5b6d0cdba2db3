#pragma once

#include "qel/battle/core/ai/EnergyRageDrivenStrategy.h"

// Plays a side as a person would: cards chosen by chance as long as any can be played, then the unique skills of the
// fighters with full rage, each once.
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
  // Whether a fighter may still use the unique skill in this combo. At first this is true for those with full rage.
  std::optional<std::map<const BattleFighter*, bool>> _uniqueStatus;
};
