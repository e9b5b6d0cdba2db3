#pragma once

#include "qel/battle/core/ai/EnergyRageDrivenStrategy.h"

// Plays a computer's side by rules for its skills. A rule may have a condition, such as `numActions > 3 and rp >= 500`,
// where `numActions` counts the tries to begin a series. Skills without a rule are never used. Each dealt card and each
// unique skill is used at most once in a combo.
class RegularComputerStrategy : public EnergyRageDrivenStrategy {
 public:
  RegularComputerStrategy(BattlePlayer& player, const Value& configuration, std::shared_ptr<Random> randomizer);

  // Sets new rules, at any time. Skills that were judged before in the running combo aren't judged again.
  void setupStrategyConfig(const Value& configuration);
  void start(BattleContext& context) override;

 protected:
  bool startExertingSkills() override;
  bool exertMoreSkills() override;
  bool startExertingUniqueSkillsDrivenByRage() override;
  bool exertMoreUniqueSkills(SkillDriver driver) override;

 private:
  // How a card or a fighter's unique skill was judged in the running combo.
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
  // Judges a skill by its rule and the rule's condition, in which the fighter is called ACTOR.
  Verdict judge(const BattleSkill& skill, const BattleFighter& actor, const char* name, SkillDriver driver);
  double healthOf(const Value& unitId, bool asRatio) const;

  Value _configuration;
  std::vector<CardRule> _rules;
  Value _names;  // all names that conditions can use
  int _numActions = 0;
  Verdicts<std::pair<const BattleFighter*, int>> _cardStatus;  // by fighter and slot
  Verdicts<const BattleFighter*> _uniqueStatus;
};
