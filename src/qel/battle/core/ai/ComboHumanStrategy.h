#pragma once

#include "qel/battle/core/ai/GenericStrategy.h"

// Plays a side of a real-time battle as a person would. Sometimes it plans a combo: cards with the costs that one of
// the player's combo effects asks for.
class ComboHumanStrategy : public GenericStrategy {
 public:
  // `comboProbability` is the chance, from 0 to 1, that the strategy plans a series of cards for a combo effect.
  ComboHumanStrategy(BattlePlayer& player, std::vector<AIConfig> configs, FighterRules rules,
                     std::shared_ptr<Random> randomizer, double comboProbability);

 protected:
  std::optional<CardChoice> chooseSkillCard() override;
  // Drops the plan after a series, so that the next card makes a new one.
  void handleIdle() override { _plan.reset(); }

 private:
  std::vector<CardChoice> planCombo();
  std::vector<CardChoice> collectCards();
  // Returns cards with the costs of `sequence`, in that order, or an empty list if one is missing.
  std::vector<CardChoice> matchSequence(const std::vector<int>& sequence, const std::vector<CardChoice>& cards) const;

  double _comboProbability;
  std::vector<std::vector<int>> _comboPool;  // for each combo effect, the costs of its cards, from 1 to 3
  std::optional<std::vector<CardChoice>> _plan;
};
