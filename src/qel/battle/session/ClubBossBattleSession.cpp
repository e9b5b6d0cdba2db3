/*
 * Runs a stage battle whose enemy takes its health from the caller instead of the stage's tables.
 * The session keeps the boss's state and hands it to its own fighter builder, which lets the usual
 * robot builder do the work and then overwrites the health.
 */
#include "qel/battle/session/ClubBossBattleSession.h"

#include "qel/battle/session/RobotPlayerBuilder.h"

namespace {

class ClubBossFighterBuilder : public RobotFighterBuilder {
 public:
  // The counter factor raises the point's fierceness: 1.5 with a factor of 0.2 gives 1.8. A point
  // without its own factors counts as 1 for both.
  ClubBossFighterBuilder(const Value& point, const ClubBossBattleSession::BossInfo& boss)
      : RobotFighterBuilder("StageEnemy", point["EnemyFactor"].asNumber(1),
                            point["Fierceness"].asNumber(1) * (1 + boss.counterFactor)),
        _boss(boss),
        _ragePerSecond(point["RagePerSecond"].asNumber()) {}

  std::optional<FighterData> buildFighterData(const std::string& protoId, const BattleConfig& battleConfig,
                                              int wave) const override {
    std::optional<FighterData> fighter = RobotFighterBuilder::buildFighterData(protoId, battleConfig, wave);
    // No fighter from the base builder means there is nothing to change, and the caller gets the
    // empty result.
    if (!fighter) return fighter;
    fighter->hpMax = static_cast<double>(_boss.bossHpMax);
    fighter->hp = static_cast<double>(_boss.bossHp);
    // The boss gains rage by the second: one team's damage is too small a share of the boss's health to give enough.
    fighter->rageRules[RageRule::kGenPerSecond][0] += _ragePerSecond;
    return fighter;
  }

 private:
  // A copy, so the builder doesn't depend on how long the session lives.
  ClubBossBattleSession::BossInfo _boss;
  double _ragePerSecond;
};

}  // namespace

// The base class is initialised before `_boss`, so `boss.stageId` is read before `boss` is moved
// from.
ClubBossBattleSession::ClubBossBattleSession(BossInfo boss, Value playerData, uint64_t logicSeed, uint64_t dataSeed)
    : StageBattleSession(boss.stageId, std::move(playerData), logicSeed, dataSeed, "ClubStagePoint"),
      _boss(std::move(boss)) {}

// The braces fill `BossInfo` by position, so they must follow the order of its fields. The seeds
// arrive as signed numbers; the cast keeps their bits, so a negative one is still a valid seed.
ClubBossBattleSession::ClubBossBattleSession(const std::string& pointId, const Value& battle)
    : ClubBossBattleSession(
          {battle["bossHpMax"].asInt(), battle["bossHp"].asInt(), battle["counterFactor"].asNumber(), pointId},
          battle["playerData"], static_cast<uint64_t>(battle["logicSeed"].asInt()),
          static_cast<uint64_t>(battle["dataSeed"].asInt())) {}

std::unique_ptr<RobotFighterBuilder> ClubBossBattleSession::createRobotFighterBuilder() const {
  return std::make_unique<ClubBossFighterBuilder>(getStageConfig(), _boss);
}
