/*
 * Runs a battle between two players' teams from a `Match`, which holds both players' data, the
 * rules and the seeds. Both sides are built in the same way and differ only in their data and id
 * prefix. In automatic play they draw from one shared random generator, so the order in which they
 * act affects the outcome, and the priority given with each real-time strategy settles that order.
 */
#include "qel/battle/session/TeamsBattleSession.h"

#include "qel/battle/core/ai/ComboHumanStrategy.h"
#include "qel/battle/core/ai/FSMStrategy.h"
#include "qel/battle/session/AIConfigs.h"
#include "qel/battle/session/HumanPlayerBuilder.h"

TeamsBattleSession::TeamsBattleSession(Match match)
    : _match(std::move(match)), _aiRandom(std::make_shared<Random>(_match.aiSeed)) {
  setBattleConfig(BattleConfig(_match.battleConfigId, _match.stage));
}

BattleSetup TeamsBattleSession::buildBattle() {
  HumanPlayerBuilder players[] = {HumanPlayerBuilder(_match.player1), HumanPlayerBuilder(_match.player2)};
  for (HumanPlayerBuilder& player : players) {
    player.setFighterBuilder(
        std::make_unique<PlayerFighterBuilder>(PlayerFighterBuilder::generateFighterConfig(getBattleConfig())));
    // Comparing addresses tells the first array element from the second, so the first player's ids
    // begin with "a" and the other's with "b".
    player.setFighterIdPrefix(&player == players ? "a" : "b");
  }
  return createBattle(_match.logicSeed, players[0], players[1]);
}

DualPlayerBattleSession::Strategy TeamsBattleSession::buildAutoStrategy(BattlePlayer& player) {
  const bool isFirst = player.getSide() == kBattleSideA;
  const Value& data = isFirst ? _match.player1 : _match.player2;
  // The default rules keep the list from being empty, which matters because `configs.front()` is
  // read below without a check.
  std::vector<AIConfig> configs = genAIConfigs(_match.aiRules.empty() ? Value::list({"AI_Player"}) : _match.aiRules);
  if (!getBattleConfig().isRealTime())
    return {std::make_unique<FSMStrategy>(player, configs.front(), OperatingStrategy::FighterRules(), _aiRandom)};
  // Both sides share one random generator. The player who begins with more energy uses it first.
  const double own = player.getData().energy.base;
  const double rival = _battleSimulator->getLogic().getPlayer(opposeBattleSide(player.getSide())).getData().energy.base;
  // The two sides get different numbers: with energy 4 against 3 the richer side gets 1 and the
  // other 2, and in a tie side A gets 1.
  const int priority = own > rival || (own == rival && isFirst) ? 1 : 2;
  return {std::make_unique<ComboHumanStrategy>(player, std::move(configs), OperatingStrategy::FighterRules(), _aiRandom,
                                               data["autoCombo"].asNumber()),
          priority};
}

// `records` is an empty value unless the battle was recorded. Subclasses can pick from this map,
// so renaming a key here affects them too.
Value TeamsBattleSession::generateResultSummary() {
  const Outcome outcome = getBattleResultAndWinnerIds();
  return Value::map({{"result", outcome.result},
                     {"winners", outcome.winnerIds},
                     {"statist", summarizeStatistics({kBattleSideA, kBattleSideB})},
                     {"records", _isRecorded ? _recorder.dumpRecords() : Value()},
                     {"opData", getBattleSimulator().getInputManager().dumpInputHistory()},
                     {"teamsInfo", collectTeamsInfo()},
                     {"logicSeed", _match.logicSeed}});
}
