#pragma once

#include <array>
#include <memory>
#include <optional>

#include "qel/battle/core/BattleSimulator.h"
#include "qel/battle/core/ai/BattleAIScheduler.h"
#include "qel/battle/core/players/BattlePlayerController.h"
#include "qel/battle/core/records/BattleFile.h"
#include "qel/battle/core/records/BattleRecorder.h"
#include "qel/battle/core/records/CommonBattleStatist.h"
#include "qel/battle/session/BattleConfig.h"

class BattlePlayerBuilder;

// One battle of a mode, from the data that the server sent to the summary that goes back. A mode says
// how the sides are made, who plays them by itself, and what the summary tells:
//
//   auto session = make<StageBattleSession>(...);
//   session->buildAll();
//   while (session->getBattleSimulator().step()) {}
//   Value summary = session->getResultSummary();
class DualPlayerBattleSession : public Object {
 public:
  // Once. Throws for data that no battle can be made of.
  void buildAll();
  // Before `buildAll`: no records, for battles that nobody watches.
  void setIsRecorded(bool isRecorded) { _isRecorded = isRecorded; }

  BattleSimulator& getBattleSimulator() const { return *_battleSimulator; }
  IRecordsProvider& getBattleRecordsProvider() { return _recorder; }
  const BattleConfig& getBattleConfig() const { return *_battleConfig; }
  // The two players, side A first.
  std::array<BattlePlayer*, 2> getParticipantPlayers() const;
  // Null when only a person plays the side.
  BattleAutoStrategy* getAIStrategyForPlayer(const BattlePlayer& player) const;
  // For the battle scene: {id, side, prof, waves [{models, figure}], substitutes} of each player.
  Value getPlayersData() const;
  // All that it takes to fight the battle again.
  BattleFile dumpBattle() const;
  Value dumpRecords() const { return _recorder.dumpRecords(); }

  // From here on after the end.
  struct Outcome {
    BattleResult result;
    Value winnerIds;  // the winner first
  };
  Outcome getBattleResultAndWinnerIds() const;
  Value collectTeamsInfo() const;
  const Value& getResultSummary();

 protected:
  void setBattleConfig(BattleConfig config) { _battleConfig.emplace(std::move(config)); }

  // Usually by `createBattle`, which lets the builders make the two players, side A first.
  virtual BattleSetup buildBattle() = 0;
  BattleSetup createBattle(uint64_t logicSeed, BattlePlayerBuilder& builderA, BattlePlayerBuilder& builderB);
  // For a session that runs a program beside the battle, before its first frame.
  virtual void wrapBattleLogic(BattleSimulator&) {}
  struct Strategy {
    std::unique_ptr<BattleAutoStrategy> strategy;
    int priority = 0;
  };
  virtual Strategy buildAutoStrategy(BattlePlayer&) { return {}; }
  virtual Value generateResultSummary() = 0;
  // The statistics with the fighters of these players that never took the field.
  Value summarizeStatistics(std::initializer_list<Side> sides);

  bool _isRecorded = true;
  BattleSetup _setup;
  BattleRecorder _recorder;
  CommonBattleStatist _battleStatist;
  std::unique_ptr<BattleSimulator> _battleSimulator;

 private:
  struct SidePlay {
    std::unique_ptr<LocalPlayerController> controller;
    std::unique_ptr<BattleAutoStrategy> strategy;
  };

  std::optional<BattleConfig> _battleConfig;
  BattleAIScheduler _aiScheduler;
  SidePlay _sidePlays[2];  // by side
  Value _resultSummary;
};
