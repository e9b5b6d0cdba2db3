#pragma once

#include "qel/battle/core/ai/GenericStrategy.h"

// Plays for a person in a real-time battle. Now and then it plans a combo: cards whose costs are those
// of one of the player's combo effects.
class ComboHumanStrategy : public GenericStrategy {
 public:
  // `comboProbability` from 0 to 1: how often it tries one.
  ComboHumanStrategy(BattlePlayer& player, std::vector<AIConfig> configs, FighterRules rules,
                     std::shared_ptr<Random> randomizer, double comboProbability);

 protected:
  std::optional<CardChoice> chooseSkillCard() override;
  // The next choice plans anew.
  void handleIdle() override { _plan.reset(); }

 private:
  std::vector<CardChoice> planCombo();
  std::vector<CardChoice> collectCards();
  // The cards that fit the costs, in their order; empty when one is missing.
  std::vector<CardChoice> matchSequence(const std::vector<int>& sequence, const std::vector<CardChoice>& cards) const;

  double _comboProbability;
  std::vector<std::vector<int>> _comboPool;  // costs from 1 to 3
  std::optional<std::vector<CardChoice>> _plan;
};
