/*
 * Puts a battle together from a subclass's setup, lets the simulator run it, and afterwards
 * reports on it. `buildAll` comes before anything that asks for players, results or statistics,
 * because these all go through the simulator that it makes. The subclass must have set the
 * configuration before it calls `createBattle`. The setup, recorder, statistics and automatic play
 * belong to the session, and the simulator works with them while the battle runs.
 */
#include "qel/battle/session/DualPlayerBattleSession.h"

#include "qel/battle/core/field/BattleFighter.h"
#include "qel/battle/core/records/BattleRecords.h"
#include "qel/battle/session/BattlePlayerBuilder.h"
#include "skills/AllSkills.h"

void DualPlayerBattleSession::buildAll() {
  // The setup is kept in the session because `dumpBattle` gives it out again later.
  _setup = buildBattle();
  _battleSimulator = std::make_unique<BattleSimulator>(_setup, allSkills());
  // Without the recorder, the statistics are still gathered, so a summary can be made for a battle
  // that nobody watches.
  if (_isRecorded) _battleSimulator->setBattleRecorder(&_recorder);
  _battleSimulator->setBattleStatist(&_battleStatist);
  _battleSimulator->addTicker(&_aiScheduler);
  // By now the recorder and the statistics are attached, but no automatic play is scheduled yet.
  wrapBattleLogic(*_battleSimulator);
  for (BattlePlayer* player : getParticipantPlayers()) {
    auto [strategy, priority] = buildAutoStrategy(*player);
    // The side's entry stays empty, which is why `getAIStrategyForPlayer` returns null for it.
    if (!strategy) continue;
    SidePlay& play = _sidePlays[player->getSide()];
    play.controller = std::make_unique<LocalPlayerController>(_battleSimulator->getInputManager(), player->getName());
    // The strategy gets a bare pointer to its controller, and the scheduler a reference to the
    // strategy. `_sidePlays` owns both, to keep them alive as long as the session.
    strategy->setController(play.controller.get());
    _aiScheduler.schedule(*strategy, priority);
    // This moves only the owning pointer; the strategy itself stays where it is, so what the
    // scheduler was given remains valid.
    play.strategy = std::move(strategy);
  }
}

BattleSetup DualPlayerBattleSession::createBattle(uint64_t logicSeed, BattlePlayerBuilder& builderA,
                                                  BattlePlayerBuilder& builderB) {
  BattleSetup setup = _battleConfig->makeSetup(logicSeed);
  builderA.setPlayerRole(kBattleSideA);
  builderB.setPlayerRole(kBattleSideB);
  // The builders need this before they make a player, or they throw. They get a pointer into the
  // session's own configuration, so it must not be replaced while they are in use.
  for (BattlePlayerBuilder* builder : {&builderA, &builderB}) builder->setBattleConfig(&*_battleConfig);
  setup.playerA = builderA.createBattlePlayer();
  setup.playerB = builderB.createBattlePlayer();
  return setup;
}

std::array<BattlePlayer*, 2> DualPlayerBattleSession::getParticipantPlayers() const {
  CommonBattleLogic& logic = _battleSimulator->getLogic();
  return {&logic.getPlayerA(), &logic.getPlayerB()};
}

BattleAutoStrategy* DualPlayerBattleSession::getAIStrategyForPlayer(const BattlePlayer& player) const {
  return _sidePlays[player.getSide()].strategy.get();
}

Value DualPlayerBattleSession::getPlayersData() const {
  Value players = Value::list();
  for (const BattlePlayer* player : getParticipantPlayers()) {
    const PlayerData& data = player->getData();
    Value waves = Value::list(), substitutes = Value::list();
    for (const WaveData& wave : data.waves) {
      Value models = Value::list();
      for (const FormationEntry& entry : wave.formation) models.add(entry.fighter.model);
      // The models follow the order of the formation. `figure` has no value if the wave has no
      // hero.
      waves.add(Value::map({{"models", models}, {"figure", wave.postShow["figure"]}}));
    }
    for (const FighterData& fighter : data.candidates) substitutes.add(fighter.model);
    players.add(Value::map({{"id", data.id},
                            {"side", player->getSide()},
                            {"prof", data.profile},
                            {"waves", waves},
                            {"substitutes", substitutes}}));
  }
  return players;
}

BattleFile DualPlayerBattleSession::dumpBattle() const {
  // The logic seed is part of the setup, so only the inputs have to be added.
  return {.setup = _setup, .inputs = _battleSimulator->getInputManager().dumpInputHistory()};
}

DualPlayerBattleSession::Outcome DualPlayerBattleSession::getBattleResultAndWinnerIds() const {
  const FinishRecord* finish = _battleSimulator->getLogic().getBattleResult();
  // A battle that is still running has no finish record yet.
  if (!finish) return {kBattleUndecided, Value::list()};
  auto [a, b] = getParticipantPlayers();
  const auto result = static_cast<BattleResult>(finish->result);
  return {result, Value::list({(result == kBattleSideAWin ? a : b)->getId()})};
}

Value DualPlayerBattleSession::collectTeamsInfo() const {
  auto describe = [](const FighterData& fighter, int wave, int pos) {
    return Value::map({{"id", fighter.id},
                       {"heroId", fighter.proto.text()},
                       {"level", fighter.level},
                       {"star", fighter.star},
                       {"wave", wave},
                       {"pos", pos}});
  };
  Value teams = Value::map();
  for (const BattlePlayer* player : getParticipantPlayers()) {
    const PlayerData& data = player->getData();
    Value& fighters = teams.edit(player->getId());
    // Set even if no fighter follows, so that each player's entry is a list.
    fighters = Value::list();
    for (size_t wave = 0; wave < data.waves.size(); ++wave)
      for (const FormationEntry& entry : data.waves[wave].formation)
        fighters.add(describe(entry.fighter, static_cast<int>(wave) + 1, entry.pos));
    // Substitutes have no wave or cell, so they get 0 for both; real waves count from 1.
    for (const FighterData& fighter : data.candidates) fighters.add(describe(fighter, 0, 0));
  }
  return teams;
}

const Value& DualPlayerBattleSession::getResultSummary() {
  // The summary is made at the first call and then kept. A call before the end of the battle would
  // therefore fix an unfinished one for good.
  if (_resultSummary.isNothing()) _resultSummary = generateResultSummary();
  return _resultSummary;
}

// Starts from what was counted in the battle, then goes through the given sides' waves and
// substitutes and adds whoever is missing, so that the totals cover the whole team.
Value DualPlayerBattleSession::summarizeStatistics(std::initializer_list<Side> sides) {
  Value summary = _battleStatist.getSummary();
  for (Side side : sides) {
    const PlayerData& data = _battleSimulator->getLogic().getPlayer(side).getData();
    auto addUnused = [&](const FighterData& fighter) {
      // A fighter that is already listed must not be counted again. This also holds for one added
      // a moment ago under the same id.
      if (summary["units"].has(fighter.id)) return;
      summary.edit("units").set(fighter.id, Value::map({{"owner", data.id},
                                                        {"id", fighter.id},
                                                        {"heroId", fighter.proto.text()},
                                                        {"hpMax", fighter.hpMax},
                                                        {"hp", fighter.hp}}));
      Value& player = summary.edit("players").edit(data.id);
      // The totals must grow with the list. If a player has 3 units with 2500 health of 3000, an
      // unused fighter with 800 of 1000 makes it 4 units with 3300 of 4000.
      player.set("unitsTotal", player["unitsTotal"].asInt() + 1);
      player.set("hpTotal", player["hpTotal"].asNumber() + fighter.hp);
      player.set("hpMaxTotal", player["hpMaxTotal"].asNumber() + fighter.hpMax);
    };
    for (const WaveData& wave : data.waves)
      for (const FormationEntry& entry : wave.formation) addUnused(entry.fighter);
    for (const FighterData& fighter : data.candidates) addUnused(fighter);
  }
  return summary;
}
