/*
 * Handles the player's calls in the secret stage: saving a team for a map, fighting at its points,
 * and looking at the wins kept for them. A battle runs from `enterSecretPoint` to
 * `finishSecretPoint`, and the team handed to `Battles::begin` comes back as `modeData` when it
 * ends. What is open follows from the passed points and the player's level. A win is offered to
 * the point's records each time, but it marks the point and pays its rewards just once.
 */
#include <algorithm>
#include <set>

#include "database/DataReader.h"
#include "qel/battle/session/DualPlayerBattleSession.h"
#include "qel/battle/session/challenge/SecretBattleSession.h"
#include "qel/rules/ResultCode.h"
#include "qel/rules/challenge/SecretStageRules.h"
#include "server/battle/BattleReports.h"
#include "server/battle/BattleTeams.h"
#include "server/battle/Battles.h"
#include "server/battle/FoughtBattle.h"
#include "server/core/Call.h"
#include "server/core/Operations.h"
#include "server/core/Record.h"
#include "server/features/challenges/secretStage/SecretBattles.h"
#include "server/player/Conditions.h"
#include "server/player/Deeds.h"
#include "server/player/Payout.h"
#include "server/player/Shares.h"

// The player's state in this mode is in "secretStage": {passed: point id to 1, attempts: point id to their number,
// teams: map id to team}.
namespace {

constexpr const char* kSecretMode = "secretStage";

const Value& requireOpenSecretMap(Call& call) {
  const Value& map = call.record("StageStarMap", "mapId");
  call.require(SecretStageRules::isMapOpen(call.player["secretStage"]["passed"], call.player["level"].asInt(), map),
               GS_NOT_OPEN);
  return map;
}

// One team is stored for each map and serves all its points. What is stored and returned is the
// result of `BattleTeams::check`, not the team as it was sent.
Value storeSecretTeam(Call& call, const Value& map, const Value& wanted) {
  const Value team = BattleTeams::check(call.player, wanted);
  call.player.set({"secretStage", "teams", map["Id"].text()}, team);
  return Value::map({{"team", team}});
}

Value saveSecretTeam(Call& call) { return storeSecretTeam(call, requireOpenSecretMap(call), call.map("team")); }

Value fillSecretTeam(Call& call) {
  return storeSecretTeam(call, requireOpenSecretMap(call), BattleTeams::lineUpStrongest(call.player));
}

Value enterSecretPoint(Call& call) {
  const Value& point = call.record("StageStarPoint", "pointId");
  const std::string_view pointId = point["Id"].text();
  const Value state = call.player["secretStage"];
  call.require(SecretStageRules::isPointOpen(state["passed"], call.player["level"].asInt(), pointId), GS_NOT_OPEN);
  const Value& saved = state["teams"][SecretStageRules::findMapOf(pointId)["Id"].text()];
  // Without a team saved for the point's map, the player fights with the main team.
  const Value team = saved ? saved : BattleTeams::getMainTeam(call.player);
  // The attempt is counted when the battle begins, so a battle that is lost or never finished
  // counts too. The new number goes into the battle as its `challengeTime`.
  const int64_t attempt = call.player.add({"secretStage", "attempts", pointId}, 1);
  return Battles::begin(call.player, kSecretMode, SecretBattles::make(call.player, point, team, attempt), team);
}

Value finishSecretPoint(Call& call) {
  const Value& point = call.record("StageStarPoint", "pointId");
  const FoughtBattle fought = Battles::finish(call.player, kSecretMode, call["resultData"]);
  // The result must belong to the point named in the call. Otherwise a win at one point could pass
  // another and pay that one's rewards.
  call.require(fought.battle["point"]["pointId"] == point["Id"], GS_BATTLE_VERIFY_ERROR1);
  Value answer = Value::map({{"pass", fought.hasWon()}});
  if (!fought.hasWon()) return answer;
  // This comes before the check for an earlier pass, because a repeated win with a weaker team can
  // still improve the player's record.
  SecretBattles::notePass(call.player, fought.modeData, fought);
  if (call.player["secretStage"]["passed"].has(point["Id"].text())) return answer;
  // The mark opens the way to further points and makes later wins return above without rewards.
  call.player.set({"secretStage", "passed", point["Id"].text()}, 1);
  Deeds::note(call.player, "secretPointPassed", 1, point["Id"].text());
  return answer.set("rewards", Payout::give(call.player, point["Reward"]));
}

Value listSecretRecords(Call& call) {
  Value records = Value::list();
  for (const Value& id : requireOpenSecretMap(call)["Points"].items()) {
    // For a point whose records nobody has asked for yet, this call runs the fights of the
    // townsfolk, so the first listing of a map does the most work.
    const Value passes =
        SecretBattles::getPassRecords(call.server, DataReader::requireRecordById("StageStarPoint", id.text()));
    for (const Value& pass : passes.items()) records.add(pass);
  }
  return Value::map({{"records", records}});
}

Value watchSecretRecord(Call& call) {
  const std::string reportId = call.text("reportId");
  const Value passes = SecretBattles::getPassRecords(call.server, call.record("StageStarPoint", "pointId"));
  // Only a report that is in the point's current list can be watched. One that has been pushed out
  // since the player saw the list is refused.
  call.require(
      std::ranges::any_of(passes.items(), [&](const Value& pass) { return pass["reportId"].text() == reportId; }),
      GS_NO_SUCH_REPORT);
  return BattleReports::watch(call.player, reportId);
}

bool hasPassedSecretMap(const Record& player, const Value& mapId) {
  return SecretStageRules::isMapPassed(player["secretStage"]["passed"], mapId.asText());
}

// The veteran has passed the first map, and all points but the last of the second one.
void passVeteransSecretPoints(Record& veteran) {
  for (const auto& [id, point] : DataReader::getDataTable("StageStarPoint").entries().first(9))
    veteran.set({"secretStage", "passed", id}, 1);
}

Ref<DualPlayerBattleSession> makeSecretSession(const Value& battle) { return make<SecretBattleSession>(battle); }

}  // namespace

// A `const` object at namespace scope is visible only in its own source file by default, so
// `extern` is needed for other files to reach this table. "SecretStage" must match the type that
// `SecretBattles::make` gives its battles, as it selects the session that plays them.
extern const Operations kSecretStageOperations =
    Operations()
        .on(Battles::kSession, "SecretStage", makeSecretSession)
        .on(Conditions::kKey, "STARSTAGE", hasPassedSecretMap)
        .on(Shares::kVeteran, "secretStage", Shares::kModes, passVeteransSecretPoints)
        .lockedBy("StageStar_System")
        .on(15501, saveSecretTeam)
        .on(15502, fillSecretTeam)
        .on(15503, enterSecretPoint)
        .on(15504, finishSecretPoint)
        .on(15505, listSecretRecords)
        .on(15506, watchSecretRecord);
