/*
 * Carries a player through the two battles of a hard point, which two teams without a common hero
 * must win one after the other. `beginBattle` checks the teams, and `settleBattle` stores a first
 * win under "run" in the player's "hardRun" record. When the second battle begins, that win moves
 * into the battle's `modeData`, where settling finds it again and adds up the toll of both battles
 * for the stars.
 */
#include "server/features/campaign/hardStage/HardRuns.h"

#include <algorithm>

#include "qel/rules/attributes/GameEnvType.h"
#include "qel/rules/heroes/TeamRules.h"
#include "server/battle/BattleTeams.h"
#include "server/battle/Battles.h"
#include "server/features/campaign/stage/PointBattles.h"
#include "server/features/campaign/stage/PointWins.h"
#include "server/player/Deeds.h"

namespace HardRuns {
namespace {

using Campaign::PointPlace;

// The order matters: a team's place here, counted from 1, is its `teamIndex`, by which
// `makeBattle` picks the team's foes.
constexpr std::string_view kTeamIds[] = {"sunTeam", "moonTeam"};
constexpr int kHeroInBothTeams = 50703, kNoRunOpen = 50704;

// Returns the record of the player's run. Between the two battles its key "run" holds {pointId, teamId, team, fallen,
// durationMs} of the first battle. The game only sees `firstWinner` at the point, the team that has won.
Ref<Record> findRunsOf(const Record& player) {
  return player.getServer().getStore().findOrMake("hardRun", player.getId());
}

RecordPath pathOfTeam(const PointPlace& point, std::string_view teamId) {
  return Campaign::pathOf(point) / "teams" / teamId;
}

RecordPath pathOfFirstWinner(const PointPlace& point) { return Campaign::pathOf(point) / "firstWinner"; }

void requireApart(const Value& one, const Value& other) {
  const std::vector<TeamRules::Member> others = TeamRules::getMembers(other);
  for (const TeamRules::Member& member : TeamRules::getMembers(one))
    Parameters::require(std::ranges::count(others, member.heroId, &TeamRules::Member::heroId) == 0, kHeroInBothTeams);
}

// Checks the saved team again, without the `mayBeEmpty` that `saveTeams` grants. So a team may be
// stored empty while the player still arranges heroes, but it can't fight like that.
Value requireSavedTeam(const Record& player, const PointPlace& point, std::string_view teamId) {
  return BattleTeams::check(player, player.get(pathOfTeam(point, teamId)),
                            {.matrix = Campaign::recordOf(point)["BattleMatrix"].asText()});
}

// Returns the first win of the player's run, or `Value()` if there is none. A player who was away from the second
// battle for hours hasn't lost it, and may fight it again.
Value findFirstWin(const Record& player) {
  if (const Value run = findRunsOf(player)->get("run")) return run;
  const Value open = Battles::findOpen(player, PointBattles::kMode);
  // An open battle that hasn't expired yields nothing, so its first win can't be used for another
  // battle meanwhile. If the open battle is itself a first one, its `modeData` has no "first", and
  // the result is nothing as well.
  return open && Battles::hasExpired(player, open) ? open["modeData"]["first"] : Value();
}

}  // namespace

void saveTeams(Record& player, const PointPlace& point, const Value& teams) {
  const BattleTeams::Rules rules{.matrix = Campaign::recordOf(point)["BattleMatrix"].asText(), .mayBeEmpty = true};
  for (const std::string_view teamId : kTeamIds)
    if (teams[teamId]) player.update(pathOfTeam(point, teamId), BattleTeams::check(player, teams[teamId], rules));
  // Compares the teams as stored, after the updates, so a call that brings only one team is also
  // held against the other one from before. To move a hero across, the call has to bring both
  // teams.
  requireApart(player.get(pathOfTeam(point, kTeamIds[0])), player.get(pathOfTeam(point, kTeamIds[1])));
}

Value makeBattle(const Record& player, const PointPlace& point, int teamIndex, const Value& team) {
  const Value& record = Campaign::recordOf(point);
  // The fields indexed by `side` hold one entry for each team, so team 2 reads entry 1. Name, head
  // and battle matrix are the same for both battles.
  const int side = teamIndex - 1;
  const Value foes = Value::map({{"EnemyName", record["Name"]},
                                 {"PointHead", record["PointHead"]},
                                 {"BattleMatrix", record["BattleMatrix"]},
                                 {"StageArmy", Value::list({record["StageArmy"][side]})},
                                 {"EnemyFactor", record["EnemyFactor"][side]},
                                 {"CombatValue", record["CombatValue"][side]},
                                 {"Environment", record["Environment"][side]},
                                 {"Background", record["Background"][side]}});
  const BattleTeams::Changes changes{
      .environment = std::string(GameEnvType::kHard), .teamType = "", .effectId = record["BuffSkill"][side].asText()};
  return PointBattles::makeAgainst(point, foes, BattleTeams::build(player, team, changes));
}

Value beginBattle(Call& call, const PointPlace& point) {
  const Parameters params(call.map("params"));
  const std::string teamId = params.text("currTeam");
  // For an unknown `currTeam`, `find` returns the end of the array, which makes the index 3, and
  // the next line refuses it. "moonTeam" gives 2.
  const int teamIndex = static_cast<int>(std::ranges::find(kTeamIds, teamId) - kTeamIds) + 1;
  call.require(teamIndex <= std::ssize(kTeamIds));
  PointWins::requireMeans(call.player, point);
  saveTeams(call.player, point, call["params"]);
  const Value team = requireSavedTeam(call.player, point, teamId);

  Value modeData = Value::map({{"teamId", teamId}, {"team", team}});
  if (params["firstBattle"].isOn()) {
    // Both teams must be fit to fight before the first battle. Otherwise a player could win it and
    // only then learn that the second team is refused.
    for (const std::string_view id : kTeamIds) requireSavedTeam(call.player, point, id);
  } else {
    const Value first = findFirstWin(call.player);
    // The first win must come from this same point and from the other team. Without a first win,
    // `first` is nothing and fails the comparison of the point.
    call.require(first["pointId"] == point.id && first["teamId"] != teamId, kNoRunOpen);
    // The saved teams may have changed since the first battle, so the heroes who really fought in
    // it are compared here too.
    requireApart(team, first["team"]);
    modeData.set("first", first);
  }
  // From now on only the new battle holds the first win. So a player who loses it has to start with the first battle
  // again.
  end(call.player);
  return Battles::begin(call.player, PointBattles::kMode, makeBattle(call.player, point, teamIndex, team), modeData);
}

Value settleBattle(Record& player, const PointPlace& point, const FoughtBattle& fought) {
  // A defeat leaves nothing to clear in the "hardRun" record, because `beginBattle` has already
  // erased the run from it.
  if (!fought.hasWon()) return Value::map({{"pass", false}});
  PointBattles::Toll toll = PointBattles::Toll::of(fought);
  const Value& first = fought.modeData["first"];
  if (!first) {
    Value run = fought.modeData;
    findRunsOf(player)->set("run",
                            run.set("pointId", point.id).set("fallen", toll.fallen).set("durationMs", toll.durationMs));
    player.set(pathOfFirstWinner(point), fought.modeData["teamId"]);
    return Value::map({{"pass", true}});
  }
  // The conditions judge both battles as one: 1 fallen hero in 40 seconds and then none in 50
  // seconds count as 1 fallen hero in 90 seconds.
  toll.fallen += first["fallen"].asInt();
  toll.durationMs += first["durationMs"].asInt();
  const Value met = PointBattles::judgeStars(point, toll);
  // A win that meets no condition still keeps one star, since `Campaign::isPassed` takes a hard
  // point without stars as not won.
  PointWins::keepStars(player, point, std::max(1, static_cast<int>(met.size())));
  Deeds::note(player, "hardWon", 1, point.id);
  return Value::map({{"pass", true}, {"stars", met}, {"rewards", PointWins::settle(player, point, fought.begunAt)}});
}

void end(Record& player) {
  const Ref<Record> runs = findRunsOf(player);
  const Value run = runs->get("run");
  if (!run) return;
  runs->erase("run");
  // A newer version of the tables may lack the point.
  if (const PointPlace* point = StageRules::findPoint(run["pointId"].text())) player.set(pathOfFirstWinner(*point), "");
}

}  // namespace HardRuns
