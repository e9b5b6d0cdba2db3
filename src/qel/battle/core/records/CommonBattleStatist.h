#pragma once

#include <optional>
#include <vector>

#include "qel/battle/core/records/BattleStatist.h"

// The statistics that belong to a battle's result: its duration, its units, and how much each player spent, dealt and
// healed.
class CommonBattleStatist : public BaseBattleStatist {
 public:
  void willStartBattle(BattleContext& context) override;
  void didFinishBattle(const FinishRecord& result) override;

  void onGoFighting(int64_t time) override { _startTime = time; }
  void onUnitSpawned(BattlePlayer& player, BattleFighter& unit) override;
  void onUnitDied(BattlePlayer& player, BattleFighter& unit) override;
  void onUnitLeft(BattlePlayer& player, BattleFighter& unit) override;
  void onUnitRevived(BattlePlayer& player, BattleFighter& unit) override;
  void onEntityHurt(BattleFighter* actor, BattleFighter& target, const HurtRecord& hurt) override;
  void onEntityCure(BattleFighter* actor, BattleFighter& target, const CureRecord& cure) override;
  void onCombo(BattlePlayer* player) override;
  void onComboSkill(BattlePlayer& player, const std::string& ruleId) override;
  void onConsumeEnergy(BattlePlayer& player, double cost) override;
  void onExertUnique(BattlePlayer& player) override;
  void onGetSpoils(BattlePlayer& player, const Value& items) override;
  void onNewTurn(int round) override { _round = round; }
  void onAuto(bool isAuto) override { _isAuto = isAuto; }

 protected:
  Value summarize() override;

 private:
  struct Amounts {
    double raw = 0, eft = 0;
  };
  // What happened to one player. Fields that are still empty don't appear in the summary.
  struct PlayerRecord {
    std::string id;
    std::optional<double> energyCost;
    std::optional<int> uniqueExertCount;
    std::optional<int64_t> comboT;
    std::optional<Amounts> hurt, cure;
    std::vector<Value> spoils;
    std::vector<std::pair<std::string, int>> comboEffects;  // how often each rule's effect came, by the rule's id
  };
  PlayerRecord& recordOf(const BattlePlayer& player);
  Value& recordOf(const BattleFighter& unit);
  static Value mergeSpoils(const std::vector<Value>& items);

  Value _units;
  std::vector<PlayerRecord> _players;
  int _round = 0;
  int64_t _startTime = 0;
  std::optional<int64_t> _finishTime;
  std::string _comboPlayer;
  std::optional<int64_t> _comboTime;  // when a combo last began or ended
  std::optional<bool> _isAuto;
};
