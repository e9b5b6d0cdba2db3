/*
 * Describes a tournament match as a battle of two teams and leaves the fighting to the base class.
 * The constructor does no more than fill the base's `Match`, after adding the models of the heroes
 * to the data of both sides.
 */
#include "qel/battle/session/ZyvBattleSession.h"

#include "database/DataReader.h"
#include "qel/rules/HeroTeam.h"

namespace {

std::string getZyvConfigId(bool isPreContest) {
  return DataReader::getConfigValue(isPreContest ? "ZYV_StageBattleConfig_1V1" : "ZYV_StageBattleConfig_3V3").asText();
}

// Adds the models of all heroes of the side, since the replay's panel shows more than the first wave.
Value withHeroGroup(Value side) {
  // There is one model per listed fighter, in the order of the list, so a position in `heroGroup`
  // matches a position in the team.
  Value models = Value::list();
  for (const FighterInTeam& one : listFighters(side)) models.add(one.fighter["model"]);
  side.edit("prof").set("heroGroup", models);
  return side;
}

}  // namespace

// The kind of match changes only the battle config. The field and the AI rules are the same for
// both.
ZyvBattleSession::ZyvBattleSession(Value attacker, Value defender, bool isPreContest, uint64_t logicSeed,
                                   uint64_t aiSeed)
    : TeamsBattleSession({.battleConfigId = getZyvConfigId(isPreContest),
                          .stage = {BattleConfig::readFieldCapacity("Matrix_6")},
                          .player1 = withHeroGroup(std::move(attacker)),
                          .player2 = withHeroGroup(std::move(defender)),
                          .aiRules = Value::list({"AI_Player"}),
                          .logicSeed = logicSeed,
                          .aiSeed = aiSeed}) {}
