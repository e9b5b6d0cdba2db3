/*
 * Decides a fight between two fighters and writes its result into the war. WarFights::fight
 * chooses between a real battle, if a person takes part, and a quick reckoning between townsfolk;
 * both return Wounds, in which health is a share of the full health. The shares are then turned
 * into points for the damage, the ranking and the answer, and the fight is noted at the fort where
 * the defender sat.
 */
#include "server/features/clubs/clubWar/WarFights.h"

#include <algorithm>
#include <cmath>

#include "database/DataReader.h"
#include "qel/rules/attributes/GameEnvType.h"
#include "qel/rules/club/ClubWarRules.h"
#include "qel/rules/heroes/TeamRules.h"
#include "server/battle/BattleReports.h"
#include "server/battle/BattleTeams.h"
#include "server/battle/Battles.h"
#include "server/core/GameServer.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr int64_t kWarReportDays = 3;

// How a fight has ended. `attacker` and `defender` are the shares of health that the two have left.
struct Wounds {
  double attacker = 0, defender = 0;
  double defendersFullHealth = 0;
  bool isWon = false;
  // Stays empty for a reckoned fight, which has no report to watch.
  std::string reportId;
};

// The fighter enters with the wounds of earlier fights and with the factor that weakens recruits.
// The player record is used unchecked, so each rid in the war must belong to a findable player.
Value buildWarTeam(const ClubWar& war, const WarFighter& fighter) {
  return BattleTeams::build(*war.getServer().findPlayer(fighter.rid), war.getTeam(fighter),
                            {.environment = std::string(GameEnvType::kAll),
                             .factor = fighter.factor,
                             .health = fighter.health,
                             .teamType = std::string(TeamType::kClubWar)});
}

// Lets the two teams fight a battle. A healer can't make a fighter healthier than before it. The loser has no health
// left, not even that of the substitutes, unless the time has run out.
Wounds fightForReal(const ClubWar& war, const WarFighter& attacker, const WarFighter& defender) {
  const FoughtBattle fought =
      Battles::fight(Battles::between(buildWarTeam(war, attacker), buildWarTeam(war, defender),
                                      {.battleConfig = ClubWarRules::getConfig()["BattleConfig"].asText(),
                                       .matrix = TeamRules::getLimits(TeamType::kClubWar)->matrixId}));
  // TimeLimit is in seconds and the duration in milliseconds: a limit of 90 is reached at 90000.
  const bool isTimeUp =
      fought.getDurationMs() >=
      1000 * DataReader::getRecordById("BattleConfig", fought.battle["battleConfig"].text())["TimeLimit"].asInt();
  // An attacker who comes in with 0.4 and is healed to 0.6 leaves with 0.4. When time is up, both
  // sides keep what they have left, though only one counts as the winner.
  return {.attacker = fought.hasWon() || isTimeUp ? std::min(attacker.health, fought.getHealthLeft()) : 0,
          .defender =
              !fought.hasWon() || isTimeUp ? std::min(defender.health, fought.getHealthLeft(FoughtBattle::kRival)) : 0,
          .defendersFullHealth = fought.getFullHealth(FoughtBattle::kRival),
          .isWon = fought.hasWon(),
          .reportId = BattleReports::keep(
              war.getServer(), {fought},
              {.keepDays = kWarReportDays, .info = Value::map({{"gameEnv", WarFights::kGameEnv}})})};
}

// Works out a fight between townsfolk from their combat, their health and some luck. The loser falls. The closer it
// was, the more health it costs the winner.
Wounds reckonFight(const WarFighter& attacker, const WarFighter& defender, Random& random) {
  const auto drawPower = [&](const WarFighter& one) {
    // Adding 1 keeps the power of a living fighter above zero even with no combat. The root
    // softens wounds: a quarter of the health still gives half the power. Luck multiplies by 0.8
    // to 1.2.
    return static_cast<double>(one.combat + 1) * std::sqrt(one.health) * (0.8 + 0.4 * random.random());
  };
  // The attacker draws first. With a seeded Random this order is part of the result, so changing
  // it changes replayed wars.
  const double attack = drawPower(attacker), defence = drawPower(defender);
  // Powers of 50 and 100 leave the winner 1 - 0.8 * 0.25 = 0.8 of their health; nearly equal
  // powers leave about 0.2.
  const double kept = 1 - 0.8 * std::pow(std::min(attack, defence) / std::max(attack, defence), 2);
  // The defender wins a tie.
  const bool isWon = attack > defence;
  return {.attacker = isWon ? attacker.health * kept : 0,
          .defender = isWon ? 0 : defender.health * kept,
          .defendersFullHealth =
              static_cast<double>(defender.combat) * ClubWarRules::getConfig()["HealthPerCombat"].asNumber(),
          .isWon = isWon};
}

}  // namespace

WarFights::Outcome WarFights::fight(ClubWar& war, WarFighter& attacker, WarFighter& defender, Random& random) {
  const Wounds wounds = Townsfolk::isOne(attacker.rid) && Townsfolk::isOne(defender.rid)
                            ? reckonFight(attacker, defender, random)
                            : fightForReal(war, attacker, defender);
  // Must be built before setHealth, as it needs the defender's fort and health from before the
  // fight. With a full health of 2000, a fall from 0.75 to 0.25 gives 1000 damage and 500 left.
  const Outcome outcome{.fortId = defender.fortId,
                        .isWon = wounds.isWon,
                        .damage = std::llround((defender.health - wounds.defender) * wounds.defendersFullHealth),
                        .healthLeft = std::llround(wounds.defender * wounds.defendersFullHealth),
                        .fullHealth = std::llround(wounds.defendersFullHealth)};
  war.setHealth(attacker, wounds.attacker);
  war.setHealth(defender, wounds.defender);
  war.addDamage(attacker, outcome.damage);
  war.noteFight(outcome.fortId, {.time = war.getTime(),
                                 .side = attacker.side,
                                 .attacker = Clubs::getNickname(war.getServer(), attacker.rid),
                                 .defender = Clubs::getNickname(war.getServer(), defender.rid),
                                 .isWon = outcome.isWon,
                                 .reportId = wounds.reportId});
  return outcome;
}
