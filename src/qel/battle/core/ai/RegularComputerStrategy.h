#pragma once

#include "qel/battle/core/ai/EnergyRageDrivenStrategy.h"

// A computer side with rules for its skills, each perhaps with a condition: `numActions > 3 and rp >= 500`.
// What has no rule is never played, and nothing twice in one combo.
class RegularComputerStrategy : public EnergyRageDrivenStrategy {
 public:
  RegularComputerStrategy(BattlePlayer& player, const Value& configuration, std::shared_ptr<Random> randomizer);

  // New rules at any time; what was judged in the running combo stays.
  void setupStrategyConfig(const Value& configuration);
  void start(BattleContext& context) override;

 protected:
  bool startExertingSkills() override;
  bool exertMoreSkills() override;
  bool startExertingUniqueSkillsDrivenByRage() override;
  bool exertMoreUniqueSkills(SkillDriver driver) override;

 private:
  // What became of a card or a fighter's unique skill in the running combo.
  struct Verdict {
    enum { kOpen, kExcluded, kSkipped, kUsed } status = kExcluded;
    double order = 0;
    int interval = 0;
  };
  template <class Key>
  using Verdicts = std::optional<std::map<Key, Verdict>>;

  void beginCycle();
  std::optional<CardChoice> chooseSkillCard();
  std::optional<UniqueChoice> chooseUnique(SkillDriver driver);
  // By the skill's rule and its condition, which sees the fighter as ACTOR.
  Verdict judge(const BattleSkill& skill, const BattleFighter& actor, const char* name, SkillDriver driver);
  double healthOf(const Value& unitId, bool asRatio) const;

  Value _configuration;
  std::vector<CardRule> _rules;
  Value _names;  // all that conditions know
  int _numActions = 0;
  Verdicts<std::pair<const BattleFighter*, int>> _cardStatus;  // by fighter and slot
  Verdicts<const BattleFighter*> _uniqueStatus;
};
