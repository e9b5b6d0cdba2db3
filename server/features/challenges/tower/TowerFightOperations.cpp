// The tower's team and its fights.

#include "qel/battle/session/TowerBattleSession.h"
#include "qel/rules/HeroTeam.h"
#include "qel/rules/tower/TowerRules.h"
#include "server/battle/Battles.h"
#include "server/core/Operations.h"
#include "server/features/challenges/tower/TowerFloors.h"
#include "server/features/challenges/tower/TowerTeam.h"

namespace {

constexpr const char* kTowerMode = "tower";

Ref<DualPlayerBattleSession> makeTowerSession(const Value& battle) {
  return TowerBattleSession::fromBattleData(battle);
}

Value fillTowerTeam(Call& call) {
  TowerClimber climber = TowerFloors::requireClimber(call);
  return Value::map({{"team", TowerTeam::fill(climber)}});
}

Value saveTowerTeam(Call& call) {
  TowerClimber climber = TowerFloors::requireClimber(call);
  TowerTeam::save(climber, call.map("team"));
  return {};
}

int readTowerDifficulty(Call& call) {
  return static_cast<int>(call.integer("difficulty", 1, TowerRules::kDifficulties));
}

Value beginTowerFight(Call& call) {
  TowerClimber climber = TowerFloors::requireOnFloor(call, KFloorType::kEnemy);
  const int difficulty = readTowerDifficulty(call);
  call.require(climber.getFloorStars() == 0, TowerRules::kFloorBeaten);
  call.require(!call.map("team").empty(), GS_WRONG_TEAM);
  const Value team = TowerTeam::save(climber, call["team"]);
  for (const auto& [position, heroId] : call["team"].entries())
    call.require(TowerTeam::getHealth(climber, heroId.text()) > 0, TowerRules::kHeroFallen);
  climber.set("canOneKey", false);
  const Value sides =
      Value::map({{"stageId", climber.getPhase().getId()},
                  {"player1", TowerTeam::buildBattleData(climber, team)},
                  {"player2", TowerFloors::buildEnemyBattleData(call.server, climber["enemies"][difficulty - 1])}});
  return Battles::begin(call.player, kTowerMode, Battles::make("Tower", sides),
                        Value::map({{"day", climber["day"]}, {"floor", call["floor"]}, {"difficulty", difficulty}}));
}

// Returns the health that the heroes of a side have left, as hero id to a share from 0 to 1. Only heroes who began the
// fight are listed, since a skill may have called others.
Value getHealthAfter(const FoughtBattle& fought, FoughtBattle::Side side) {
  const Value all = fought.getHealthOfHeroes(side);
  Value health = Value::map();
  for (const FighterInTeam& one : listFighters(fought.battle[side == FoughtBattle::kOwn ? "player1" : "player2"]))
    health.set(one.fighter["id"].text(), all[one.fighter["id"].text()].asNumber());
  return health;
}

// Keeps the wounds of the player's heroes. Returns how many have fallen.
int keepOwnWounds(TowerClimber& climber, const FoughtBattle& fought) {
  const Value health = getHealthAfter(fought, FoughtBattle::kOwn);
  int fallen = 0;
  for (const auto& [heroId, share] : health.entries()) {
    TowerTeam::setHealth(climber, heroId, share.asNumber());
    fallen += share.asNumber() <= 0;
  }
  return fallen;
}

// Keeps the wounds of the enemy, and returns the enemy's new state. If no hero would be left to fight, changes nothing
// and returns `Value()`.
Value keepEnemyWounds(TowerClimber& climber, const FoughtBattle& fought, int difficulty) {
  Value enemies = climber["enemies"];
  Value& enemy = enemies.edit(static_cast<size_t>(difficulty - 1));
  const Value health = getHealthAfter(fought, FoughtBattle::kRival);
  double left = 0;
  for (const auto& [heroId, share] : health.entries()) {
    enemy.edit("health").set(heroId, share);
    left += share.asNumber();
  }
  if (left <= 0) return {};
  enemy.set("hpRate", left / static_cast<double>(enemy["heroes"].size()));
  climber.set("enemies", enemies);
  return enemies[difficulty - 1];
}

Value endTowerFight(Call& call) {
  const Value begun = Battles::findOpen(call.player, kTowerMode)["modeData"];
  call.require(begun.isMap(), GS_BATTLE_VERIFY_ERROR1);
  call.require(begun["day"] == TowerClimber::catchUp(call.player)["day"], TowerRules::kWasReset);
  TowerClimber climber = TowerFloors::requireOnFloor(call, KFloorType::kEnemy);
  const int difficulty = readTowerDifficulty(call);
  call.require(begun["floor"] == call["floor"] && begun["difficulty"] == difficulty);
  const FoughtBattle fought = Battles::finish(
      call.player, kTowerMode, Value::map({{"result", call["resultData"]["result"]}, {"opData", call["inputs"]}}));
  const int fallen = keepOwnWounds(climber, fought);
  Value answer = Value::map({{"pass", fought.hasWon()}, {"fallen", fallen}});
  if (!fought.hasWon()) {
    const Value enemy = climber.getPhase().keepsEnemyWounds() ? keepEnemyWounds(climber, fought, difficulty) : Value();
    return enemy ? answer.set("rivalInfo", enemy) : answer;
  }
  const int stars = fallen == 0 ? 3 : fallen <= 2 ? 2 : 1;
  TowerGoals::Feat feat;
  TowerFloors::bookWin(climber, climber.getFloor(), difficulty, stars, feat);
  TowerGoals::note(climber, feat);
  return answer.set("star", stars).set("score", feat.score);
}

}  // namespace

extern const Operations kTowerFightOperations = Operations()
                                                    .on(Battles::kSession, "Tower", makeTowerSession)
                                                    .lockedBy("Tower_System")
                                                    .on(11106, fillTowerTeam)
                                                    .on(11107, beginTowerFight)
                                                    .on(11108, endTowerFight)
                                                    .on(11123, saveTowerTeam);
