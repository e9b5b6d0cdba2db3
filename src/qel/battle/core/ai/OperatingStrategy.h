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

// A strategy that plays cards and unique skills as a person would: one operation at a time, and in a combo each one
// just before the running action ends.
class OperatingStrategy : public BattleAutoStrategy {
 public:
  // The rules for each fighter's skills, by the fighter's id.
  using FighterRules = std::map<std::string, std::vector<CardRule>, std::less<>>;
  // Returns the rules that stand in the data of a player's fighters and substitutes.
  static FighterRules readFighterRules(const PlayerData& player);

  // The latest time for the next action in a combo, in ms from the end of the running one.
  static constexpr int NEXT_SKILL_DEADLINE = -750;

  void start(BattleContext& context) override;

  // Returns the battle time at which to send the next operation, if `action` begins now. `time` is in ms from now, or
  // if it is below 0, from the action's end. Without `time`, and at the latest, it is `NEXT_SKILL_DEADLINE`.
  int64_t getNextSkillTime(const BattleSkillAction* action, std::optional<int> time = {}) const;
  // Returns how well the fighter's next action in a combo is timed. Chance decides, by the weights in the fighter's
  // data.
  ComboGrade calcComboGrade(const BattleFighter& fighter);

 protected:
  struct CardChoice {
    BattleFighter* fighter;
    int index;
    int interval;  // until the next action, as in a `CardRule`
  };
  struct UniqueChoice {
    BattleFighter* fighter;
    int interval;
  };

  // `randomizer` may be shared with other strategies. If it is null, the strategy makes one of its own.
  OperatingStrategy(BattlePlayer& player, std::shared_ptr<Random> randomizer);

  // True until the last operation was answered and its action has run for long enough, and during a `rest`.
  bool isWaiting() const;
  void rest(int ms);
  // True if the fight is open, no wave is coming, no combo of either side runs, and the side's own cool-down is over.
  bool canBeginSeries() const;
  bool isComboing() const;

  void exertSkillCard(const CardChoice& choice);
  void exertUnique(const UniqueChoice& choice);
  void sendOperation(Name operation, const OperationArgs& args = {}, const BattleSkillAction* action = nullptr,
                     int interval = 0);
  void switchTargetByChance();
  // True if the side can field a substitute now.
  bool canSpawnSubstitute() const { return findSpawn().has_value(); }
  // Fields a substitute on the first free cell. Returns false if none can enter now.
  bool spawnSubstitute();

  // The place of a skill in the order of choice. The lowest `order` is chosen, and of equal ones the first that was
  // found.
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
  int64_t _nextTime = 0;        // the battle time before which the strategy does nothing
  int64_t _lastActionEnds = 0;  // the end of the last action in the side's combo, in battle time
};
