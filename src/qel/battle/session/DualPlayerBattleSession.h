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

// One battle of a mode, from the data that the server has sent to the summary that goes back to it. Subclasses, which
// some modes share, say how the two sides are made, who plays them automatically, and what the summary holds:
//
//   auto session = make<StageBattleSession>(...);
//   session->buildAll();
//   while (session->getBattleSimulator().step()) {}
//   Value summary = session->getResultSummary();
class DualPlayerBattleSession : public Object {
 public:
  // Makes the battle. Call it once. Throws if the data can't make a battle.
  void buildAll();
  // Turns the records off, for battles that nobody watches. Call it before `buildAll`.
  void setIsRecorded(bool isRecorded) { _isRecorded = isRecorded; }

  BattleSimulator& getBattleSimulator() const { return *_battleSimulator; }
  IRecordsProvider& getBattleRecordsProvider() { return _recorder; }
  const BattleConfig& getBattleConfig() const { return *_battleConfig; }
  // Returns the two players, side A first.
  std::array<BattlePlayer*, 2> getParticipantPlayers() const;
  // Returns null if the side has no automatic play.
  BattleAutoStrategy* getAIStrategyForPlayer(const BattlePlayer& player) const;
  // Returns what the battle scene shows of each player: {`id`, `side`, `prof`, `waves` [{`models`, `figure`}],
  // `substitutes`}.
  Value getPlayersData() const;
  // Returns all that it takes to fight the battle again, except for a program that ran beside it, such as a lesson.
  BattleFile dumpBattle() const;
  Value dumpRecords() const { return _recorder.dumpRecords(); }

  // The next three methods are for a battle that has ended.
  struct Outcome {
    BattleResult result;
    Value winnerIds;  // a list with the winner's id; empty if the battle isn't decided
  };
  Outcome getBattleResultAndWinnerIds() const;
  Value collectTeamsInfo() const;
  const Value& getResultSummary();

 protected:
  void setBattleConfig(BattleConfig config) { _battleConfig.emplace(std::move(config)); }

  // Makes the setup, usually by `createBattle`, in which the builders make the players of side A and side B.
  virtual BattleSetup buildBattle() = 0;
  BattleSetup createBattle(uint64_t logicSeed, BattlePlayerBuilder& builderA, BattlePlayerBuilder& builderB);
  // Called before the first frame. A session that runs a program beside the battle, such as a lesson, attaches it here.
  virtual void wrapBattleLogic(BattleSimulator&) {}
  struct Strategy {
    std::unique_ptr<BattleAutoStrategy> strategy;
    int priority = 0;
  };
  virtual Strategy buildAutoStrategy(BattlePlayer&) { return {}; }
  virtual Value generateResultSummary() = 0;
  // Returns the battle's statistics. For the given sides, they also include the fighters that never entered the field.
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
