#pragma once

#include <map>
#include <memory>
#include <optional>

#include "foundation/Random.h"
#include "qel/battle/core/ai/AIConfig.h"
#include "qel/battle/core/ai/BattleAutoStrategy.h"
#include "qel/battle/core/players/BattleOperation.h"
#include "qel/battle/core/players/BattlePlayer.h"

class BattleSkill;
class BattleSkillAction;
class CommonBattleLogic;
struct SkillCard;

// A strategy that plays cards and unique skills as a person would: one operation at a time, and in a
// combo each just before the last action ends.
class OperatingStrategy : public BattleAutoStrategy {
 public:
  // The rules of each fighter, by its id.
  using FighterRules = std::map<std::string, std::vector<CardRule>, std::less<>>;
  // Those that stand in the data of a player's fighters and substitutes.
  static FighterRules readFighterRules(const PlayerData& player);

  // The next action follows no later than this before the end of the running one.
  static constexpr int NEXT_SKILL_DEADLINE = -750;

  void start(BattleContext& context) override;

  // The moment, in battle time, for the action after this one. `time` counts from now; below 0 from the
  // end of the action.
  int64_t getNextSkillTime(const BattleSkillAction* action, std::optional<int> time = {}) const;
  // As well as the fighter's data let it be played; drawn by their weights.
  ComboGrade calcComboGrade(const BattleFighter& fighter);

 protected:
  struct CardChoice {
    BattleFighter* fighter;
    int index;
    int interval;  // 0: the usual
  };
  struct UniqueChoice {
    BattleFighter* fighter;
    int interval;
  };

  // The generator may be shared; null: one of its own.
  OperatingStrategy(BattlePlayer& player, std::shared_ptr<Random> randomizer);

  // Until an operation is answered and its action has played far enough.
  bool isWaiting() const;
  void rest(int ms);
  // Neither side's combo runs, and the own cool-down is over.
  bool canBeginSeries() const;
  bool isComboing() const;

  void exertSkillCard(const CardChoice& choice);
  void exertUnique(const UniqueChoice& choice);
  void sendOperation(Name operation, const OperationArgs& args = {}, const BattleSkillAction* action = nullptr,
                     int interval = 0);
  void switchTargetByChance();
  // On the first free cell, when it is allowed.
  bool canSpawnSubstitute() const { return findSpawn().has_value(); }
  // Gives whether one enters.
  bool spawnSubstitute();

  // The order of a skill under a mode: lower ones come first, of equal ones the first met.
  struct Rank {
    double order;
    int interval;
  };
  Rank rankSkill(const FighterRules& rules, const BattleFighter& fighter, const BattleSkill& skill,
                 AIConfig::OrderMode mode);
  std::optional<CardChoice> chooseCardByRank(const FighterRules& rules, AIConfig::OrderMode mode);
  std::optional<UniqueChoice> chooseUniqueByRank(const FighterRules& rules, AIConfig::OrderMode mode);
  int random(int n, int m) { return static_cast<int>(_randomizer->random(n, m)); }

  BattlePlayer& _player;
  std::shared_ptr<Random> _randomizer;
  BattleContext* _context = nullptr;
  CommonBattleLogic* _battleLogic = nullptr;

 private:
  std::optional<OperationArgs> findSpawn() const;
  int durationOf(const BattleSkillAction* action) const;

  bool _isAnswerDue = false;
  int64_t _nextTime = 0;        // of the battle clock
  int64_t _lastActionEnds = 0;  // likewise; of the own combo
};
