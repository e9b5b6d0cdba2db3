/*
 * Sets up a battle from a stage point's record, which both constructors store before `configure`
 * derives the battle config from it. `buildBattle` then makes the player's side and the enemies'
 * side from that record and the player's data, and `buildAutoStrategy` picks who plays a side
 * automatically. The logic seed goes to the battle itself, while the data seed drives enemy
 * placement and the automatic players. Subclasses adjust the result through the protected fields
 * and `createRobotFighterBuilder`.
 */
#include "qel/battle/session/StageBattleSession.h"

#include "database/DataReader.h"
#include "qel/battle/core/ai/ComboHumanStrategy.h"
#include "qel/battle/core/ai/FSMStrategy.h"
#include "qel/battle/core/ai/RegularComputerStrategy.h"
#include "qel/battle/session/AIConfigs.h"
#include "qel/battle/session/HumanPlayerBuilder.h"
#include "qel/battle/session/RobotPlayerBuilder.h"

StageBattleSession::StageBattleSession(const std::string& pointId, Value playerData, uint64_t logicSeed,
                                       uint64_t dataSeed, const std::string& table)
    : _stageConfig(DataReader::requireRecordById(table, pointId)),
      _playerData(std::move(playerData)),
      _logicRandomSeed(logicSeed),
      _robotRandomSeed(dataSeed) {
  // Runs in the body because it reads `_stageConfig`, which must be filled by then. The fields
  // that a subclass sets in its own constructor still have their defaults here, so `configure`
  // must not depend on them.
  configure();
}

// The seeds come as signed integers and are cast, so a negative one wraps around to a large
// unsigned value.
StageBattleSession::StageBattleSession(const Value& battle)
    : _stageConfig(battle["point"]),
      _playerData(battle["playerData"]),
      _logicRandomSeed(static_cast<uint64_t>(battle["logicSeed"].asInt())),
      _robotRandomSeed(static_cast<uint64_t>(battle["dataSeed"].asInt())) {
  configure();
}

void StageBattleSession::configure() {
  const std::string pointId = _stageConfig["Id"].asText();
  const BattleStageInfo stage{.fieldCapacity = BattleConfig::readFieldCapacity(_stageConfig["BattleMatrix"].asText()),
                              .resultJudgeRules = _stageConfig["VictoryConditions"],
                              .environments = _stageConfig["Environment"],
                              .recommendCombat = _stageConfig["CombatValue"].asNumber()};
  // The cast may change the environments, victory conditions and time limit, so it has to work on
  // the stage information before the battle config is made from it.
  setBattleConfig(
      BattleConfig(_stageConfig["StageBattleConfig"].asText(), StageCast::ofPoint(pointId).changeRules(stage)));
}

std::unique_ptr<RobotFighterBuilder> StageBattleSession::createRobotFighterBuilder() const {
  // A missing column means a factor of 1, which leaves the enemies as their records describe them.
  auto factorOf = [this](const char* column) {
    return _stageConfig.has(column) ? _stageConfig[column].asNumber(1) : 1;
  };
  return std::make_unique<RobotFighterBuilder>("StageEnemy", factorOf("EnemyFactor"), factorOf("Fierceness"));
}

BattleSetup StageBattleSession::buildBattle() {
  auto fighterBuilder =
      std::make_unique<PlayerFighterBuilder>(PlayerFighterBuilder::generateFighterConfig(getBattleConfig()));
  // The filter must be set now, as the builder is moved into `player` two lines below.
  fighterBuilder->exceptCards(_stageConfig["CardsExcept"]);
  HumanPlayerBuilder player(_playerData);
  player.setFighterBuilder(std::move(fighterBuilder));
  player.setFighterIdPrefix(_playerIdPrefix);

  // The armies are listed in the point's record, while the table that describes them is
  // `_armySource`, which a subclass can change. The generator is made anew from the seed on each
  // call, so building the battle again draws the same places.
  RobotPlayerBuilder robots(
      {.prof = Value::map({{"name", "#" + _stageConfig["EnemyName"].asText()}, {"head", _stageConfig["PointHead"]}}),
       .armySource = _armySource,
       .waves = _stageConfig["StageArmy"],
       .cast = StageCast::ofPoint(_stageConfig["Id"].asText()),
       .isHealthScored = _isEnemyHealthScored},
      Random(_robotRandomSeed));
  robots.setFighterBuilder(createRobotFighterBuilder());
  // The enemies' prefix is fixed, so a subclass that changes `_playerIdPrefix` should pick
  // something other than "b" to keep the two sides' ids apart.
  robots.setFighterIdPrefix("b");
  return createBattle(_logicRandomSeed, player, robots);
}

DualPlayerBattleSession::Strategy StageBattleSession::buildAutoStrategy(BattlePlayer& player) {
  const bool isHuman = player.getSide() == kBattleSideA;
  // Side A follows the point's "PlayerAiRules" and the other side its "AiRules". Each side gets
  // its own generator below, with the side's number added to the seed, so one side's draws don't
  // shift the other's.
  std::vector<AIConfig> configs = genAIConfigs(_stageConfig[isHuman ? "PlayerAiRules" : "AiRules"]);
  // The strategies' random numbers begin with a seed from the battle's data, so that the same data always give the same
  // battle.
  auto random = std::make_shared<Random>(_robotRandomSeed + player.getSide());
  // Rules tied to single fighters are read for the computer's side alone; the player's side gets
  // an empty set.
  auto rules = isHuman ? OperatingStrategy::FighterRules() : OperatingStrategy::readFighterRules(player.getData());
  // Battles that aren't in real time use just the first config, or a default one if the record
  // names none.
  if (!getBattleConfig().isRealTime())
    return {std::make_unique<FSMStrategy>(player, configs.empty() ? AIConfig() : configs.front(), std::move(rules),
                                          std::move(random))};
  if (isHuman)
    return {std::make_unique<ComboHumanStrategy>(player, std::move(configs), std::move(rules), std::move(random),
                                                 _playerData["autoCombo"].asNumber())};
  // Card rules in the first config take precedence: the computer then follows those alone, and the
  // other configs and the fighters' rules go unused. `GenericStrategy` handles the remaining
  // cases, including an empty list of configs.
  if (!configs.empty() && !configs.front().cardRules.empty())
    return {std::make_unique<RegularComputerStrategy>(player, configs.front().cardRules, std::move(random))};
  return {std::make_unique<GenericStrategy>(player, std::move(configs), std::move(rules), std::move(random))};
}

// The summary carries the logic seed but not the data seed, so whoever wants to build the same
// battle again has to keep the latter elsewhere.
Value StageBattleSession::generateResultSummary() {
  const Outcome outcome = getBattleResultAndWinnerIds();
  return Value::map({{"battleType", _battleType},
                     {"result", outcome.result},
                     {"winners", outcome.winnerIds},
                     {"statist", summarizeStatistics({kBattleSideA, kBattleSideB})},
                     {"opData", getBattleSimulator().getInputManager().dumpInputHistory()},
                     {"timeLimit", getBattleConfig().getTimeLimitation()},
                     {"teamsInfo", collectTeamsInfo()},
                     {"logicSeed", _logicRandomSeed}});
}
