#pragma once

#include "qel/battle/core/ai/OperatingStrategy.h"

// Plays a side of a real-time battle. It waits until it has the energy for a series, plays cards as long as one can be
// played, then uses the unique skills that are ready, and rests.
class GenericStrategy : public OperatingStrategy {
 public:
  GenericStrategy(BattlePlayer& player, std::vector<AIConfig> configs, FighterRules rules = {},
                  std::shared_ptr<Random> randomizer = nullptr);

  void start(BattleContext& context) override;
  void step(int frameInterval) override;

 protected:
  virtual std::optional<CardChoice> chooseSkillCard();
  // Called when a series has ended.
  virtual void handleIdle() {}
  Rank getRuleForSkill(const BattleFighter& fighter, const BattleSkill& skill, AIConfig::OrderMode mode) {
    return rankSkill(_rules, fighter, skill, mode);
  }
  const AIConfig& getCurrentConfig() const { return *_config; }

 private:
  enum Phase { kIdle, kCards, kUniques };

  std::vector<AIConfig> _configs;
  FighterRules _rules;
  const AIConfig* _config = nullptr;
  Phase _phase = kIdle;
};
