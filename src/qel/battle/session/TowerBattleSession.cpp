/*
 * Fights the teams of two players against each other by the record of a tower phase. The
 * constructor looks up that record first, since the battle config, the field, the victory
 * conditions and the AI rules of both sides come from it. The data of both players stay in the
 * session, because they are read when the battle is built and again when a side gets its automatic
 * strategy. One seed goes to the battle itself, the other to the automatic play.
 */
#include "qel/battle/session/TowerBattleSession.h"

#include "database/DataReader.h"
#include "qel/battle/core/ai/ComboHumanStrategy.h"
#include "qel/battle/session/AIConfigs.h"
#include "qel/battle/session/HumanPlayerBuilder.h"

TowerBattleSession::TowerBattleSession(const std::string& stageId, Value player1, Value player2, uint64_t logicSeed,
                                       uint64_t aiSeed)
    : _towerConfig(DataReader::getRecordById("TowerPhase", stageId)),
      _player1(std::move(player1)),
      _player2(std::move(player2)),
      _logicRandomSeed(logicSeed),
      _aiSeed(aiSeed) {
  // A phase without a record ends the construction here, before its columns are read for the
  // battle config.
  if (!_towerConfig) throw std::invalid_argument("No config record for stage: " + stageId);
  setBattleConfig(makeBattleConfig(_towerConfig));
}

Ref<TowerBattleSession> TowerBattleSession::fromBattleData(const Value& battle) {
  // The battle's `dataSeed` becomes the seed of the automatic play. The battle itself runs on
  // `logicSeed`.
  return make<TowerBattleSession>(battle["stageId"].asText(), battle["player1"], battle["player2"],
                                  static_cast<uint64_t>(battle["logicSeed"].asInt()),
                                  static_cast<uint64_t>(battle["dataSeed"].asInt()));
}

BattleConfig TowerBattleSession::makeBattleConfig(const Value& towerConfig) {
  return BattleConfig(
      towerConfig["StageBattleConfig"].asText(),
      {BattleConfig::readFieldCapacity(towerConfig["BattleMatrix"].asText()), towerConfig["VictoryConditions"]});
}

// Only the player's own fighters get the rage settings of the battle kind. The enemy keeps those of its data.
BattleSetup TowerBattleSession::buildBattle() {
  HumanPlayerBuilder own(_player1), enemy(_player2);
  own.setFighterBuilder(
      std::make_unique<PlayerFighterBuilder>(PlayerFighterBuilder::generateFighterConfig(getBattleConfig())));
  // Both teams may contain the same hero, so the prefixes keep the ids of their fighters apart.
  own.setFighterIdPrefix("a");
  enemy.setFighterIdPrefix("b");
  return createBattle(_logicRandomSeed, own, enemy);
}

// Each side has a random generator of its own: the server plays the enemy again, but doesn't know when the player's
// side was played automatically.
DualPlayerBattleSession::Strategy TowerBattleSession::buildAutoStrategy(BattlePlayer& player) {
  const bool isOwn = player.getSide() == kBattleSideA;
  // With an `_aiSeed` of 7, the enemy draws from seed 7 and the player's side from seed 8. If both
  // shared one generator, each draw of one side would shift the numbers of the other.
  return {std::make_unique<ComboHumanStrategy>(
      player, genAIConfigs(_towerConfig[isOwn ? "PlayerAiRules" : "AiRules"]), OperatingStrategy::FighterRules(),
      std::make_shared<Random>(isOwn ? _aiSeed + 1 : _aiSeed), (isOwn ? _player1 : _player2)["autoCombo"].asNumber())};
}

Value TowerBattleSession::dumpInputs() const { return getBattleSimulator().getInputManager().dumpInputHistory(); }

Value TowerBattleSession::generateResultSummary() {
  const Outcome outcome = getBattleResultAndWinnerIds();
  // Only the logic seed is in the summary. The seed of the automatic play has to come from the
  // battle data.
  return Value::map({{"result", outcome.result},
                     {"winners", outcome.winnerIds},
                     {"statist", summarizeStatistics({kBattleSideA, kBattleSideB})},
                     {"opData", Value::map({{"eo", "enemy battle input"}, {"po", "player battle input"}})},
                     {"teamsInfo", collectTeamsInfo()},
                     {"logicSeed", _logicRandomSeed}});
}
