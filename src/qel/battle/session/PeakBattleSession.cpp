/*
 * Fills in a teams battle from the `TopBattle_` config values, so that a caller supplies just the
 * players and the seeds, and then cuts the result of that battle down to a short summary.
 */
#include "qel/battle/session/PeakBattleSession.h"

#include "database/DataReader.h"

PeakBattleSession::PeakBattleSession(Value playerA, Value playerB, uint64_t logicSeed, uint64_t aiSeed)
    : TeamsBattleSession(
          {.battleConfigId = DataReader::getConfigValue("TopBattle_StageId").asText(),
           .stage = {BattleConfig::readFieldCapacity(DataReader::getConfigValue("TopBattle_BattleMatrix").asText()),
                     DataReader::getConfigValue("TopBattle_VictoryConditions")},
           .player1 = std::move(playerA),
           .player2 = std::move(playerB),
           .aiRules = DataReader::getConfigValue("TopBattle_AiRules"),
           .logicSeed = logicSeed,
           .aiSeed = aiSeed}) {}

Value PeakBattleSession::generateResultSummary() {
  const Value all = TeamsBattleSession::generateResultSummary();
  Value summary = Value::map({{"battleType", "Peak"}});
  // An entry that tests as false is left out, so readers of the summary can't count on finding all
  // four keys.
  for (const char* key : {"result", "winners", "statist", "records"})
    if (all[key]) summary.set(key, all[key]);
  return summary;
}
