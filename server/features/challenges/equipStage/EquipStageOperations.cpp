/*
 * Runs stages in which the enemies are measured by the player's own combat and each win uses up
 * one of a limited number of challenges. Entering a point checks the stage, the point and the
 * challenges left, saves the team and begins a battle that carries the day and the saved combat.
 * Finishing ends that battle, and only a win uses a challenge, marks the point and pays. The
 * handlers share the record "equipStage": opening the feature fills it, and the daily reset fixes
 * the combat for the next day.
 */
#include <algorithm>

#include "database/DataReader.h"
#include "foundation/Lots.h"
#include "qel/battle/session/DualPlayerBattleSession.h"
#include "qel/battle/session/challenge/ScaledBattleSessions.h"
#include "qel/rules/ResultCode.h"
#include "qel/rules/attributes/GameEnvType.h"
#include "qel/rules/challenge/EquipStageRules.h"
#include "qel/rules/heroes/TeamRecord.h"
#include "server/battle/BattleTeams.h"
#include "server/battle/Battles.h"
#include "server/battle/FoughtBattle.h"
#include "server/core/Call.h"
#include "server/core/GameServer.h"
#include "server/core/Operations.h"
#include "server/core/Record.h"
#include "server/player/Deeds.h"
#include "server/player/Drops.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/player/Resets.h"
#include "server/player/Shares.h"
#include "server/player/StrengthOf.h"
#include "server/world/Count.h"

// The player's state in this mode is in "equipStage": {freeChallengeTimes, bought, combat, openTime, isFirstDay,
// eqStageMap, teams}.
namespace {

constexpr const char* kEquipStageMode = "equipStage";

// Entering, winning and buying must all use this one count, or a bought challenge wouldn't be
// there to enter with.
Count countEquipChallenges(Record& player) { return Count(player, "EquipStage"); }
std::string getEquipMatrix() { return DataReader::getConfigValue("StageEquip_Matrix").asText(); }

// The enemies of a day are as strong as the player was when it began. On the first day they follow the player's combat
// until the first fight.
void followFirstDaysCombat(Record& player) {
  // Called at each change of the player's combat. Once `isFirstDay` is off it does nothing, so
  // growing stronger during a day leaves that day's enemies as they are.
  if (player.get("equipStage.isFirstDay").isOn()) player.update("equipStage.combat", getFullCombat(player));
}

// Runs at the daily reset. It also ends the first day for a player who hasn't fought yet.
void noteDaysCombat(Record& player) {
  player.update("equipStage.isFirstDay", false);
  player.update("equipStage.combat", getFullCombat(player));
}

// The flag must be set before the last call, which does nothing while it is off. Otherwise there
// would be no combat until the player's next change.
void openEquipStage(Record& player) {
  player.set("equipStage.openTime", player.getServer().nowMs());
  player.set("equipStage.isFirstDay", true);
  followFirstDaysCombat(player);
}

// Checks the team, saves it and returns the checked form. It is kept by stage, not by point, so
// all points of a stage share one team.
Value storeEquipTeam(Call& call, const Value& stage, const Value& wanted) {
  Value team = BattleTeams::check(call.player, wanted, {.matrix = getEquipMatrix()});
  // Substitutes aren't allowed in this mode.
  call.require(TeamRecord::fromValue(team).seats.empty(), GS_WRONG_TEAM);
  call.player.set({"equipStage", "teams", stage["Id"].text()}, team);
  return team;
}

Value saveEquipTeam(Call& call) {
  return Value::map({{"team", storeEquipTeam(call, call.record("StageEquip", "secId"), call.map("team"))}});
}

// The substitutes are removed from the strongest line-up first, since `storeEquipTeam` would
// refuse a team that has any.
Value fillEquipTeam(Call& call) {
  const Value team = TeamRecord::withoutSubstitutes(BattleTeams::lineUpStrongest(call.player, getEquipMatrix()));
  return Value::map({{"team", storeEquipTeam(call, call.record("StageEquip", "secId"), team)}});
}

// The two ids come separately in the call, so the point must also be in the list of that stage.
Value enterEquipPoint(Call& call) {
  const Value& stage = call.record("StageEquip", "stageSect");
  const Value& pointId = call.record("StageEquipPoint", "pointId")["Id"];
  const Value state = call.player["equipStage"];
  call.require(std::ranges::count(stage["Stage"].items(), pointId) > 0);
  call.require(EquipStageRules::isStageOpen(stage["Id"].text(), call.server.now()), GS_WRONG_TIME);
  call.require(!EquipStageRules::isPointClose(state["eqStageMap"], call.player["level"].asInt(), stage["Id"].text(),
                                              pointId.text()),
               GS_NOT_OPEN);
  // Only checks that a challenge is left. It is used up in `finishEquipPoint`, and only after a
  // win.
  call.require(countEquipChallenges(call.player).getLeft() > 0, GS_NONE_LEFT_TODAY);

  // The stage's skill counts in the player's team through the first of its `AttrEffect` entries.
  const Value& skill = DataReader::requireRecordById("Skill", stage["PointSkill"]["Skill"].text());
  const Value playerData = BattleTeams::build(
      call.player, storeEquipTeam(call, stage, call.map("team")),
      {.environment = std::string(GameEnvType::kEquipStage), .effectId = skill["AttrEffect"][0].asText()});
  // The first fight fixes the combat: from here until the daily reset, `followFirstDaysCombat`
  // leaves it alone.
  call.player.update("equipStage.isFirstDay", false);
  // Days count from the opening of the mode, and a result below 1 is raised to 1.
  const int64_t day = std::max<int64_t>(1, EquipStageRules::getDayNumber(state["openTime"].asInt(), call.server.now()));
  const Value battle = Battles::make(
      "EquipStage",
      Value::map({{"pointId", pointId}, {"day", day}, {"combat", state["combat"]}, {"playerData", playerData}}));
  // The stage's id goes along as the mode's data. `finishEquipPoint` reads it from there to know
  // under which stage to mark the point.
  return Value::map({{"battleData", Battles::begin(call.player, kEquipStageMode, battle, stage["Id"])},
                     {"battleCombat", state["combat"]},
                     {"differDay", day}});
}

// Puts three sources in one list: one item drawn from `Equips`, the fixed `Reward` and a roll of
// the drops. It pays nothing itself.
Value drawEquipRewards(Record& player, const Value& point) {
  Value rewards = Payout::one(Lots::pick(point["Equips"].items()));
  for (const Value& more : {point["Reward"], Drops::roll(player, {point["Id"].text(), GameEnvType::kEquipStage})})
    for (const Value& reward : more.items()) rewards.add(reward);
  return rewards;
}

Value finishEquipPoint(Call& call) {
  const Value& point = call.record("StageEquipPoint", "pointId");
  const FoughtBattle fought = Battles::finish(call.player, kEquipStageMode, call["resultData"]);
  // Compares with the battle that was begun, so that a win pays the rewards of the point where it
  // was fought.
  call.require(fought.battle["pointId"] == point["Id"], GS_BATTLE_VERIFY_ERROR1);
  // A defeat uses no challenge, so the player can try again.
  if (!fought.hasWon()) return {};
  // The use is booked with the time when the battle began, not when it ended.
  countEquipChallenges(call.player).useOnceSince(fought.begunAt);
  call.player.set({"equipStage", "eqStageMap", fought.modeData.text(), point["Id"].text()}, 1);
  Deeds::note(call.player, "equipStageWon");
  return Value::map({{"rewards", Payout::give(call.player, drawEquipRewards(call.player, point))}});
}

// Giving up ends the battle without touching the count of challenges.
Value leaveEquipPoint(Call& call) {
  Battles::leave(call.player, kEquipStageMode);
  return {};
}

Value buyEquipChallenge(Call& call) {
  countEquipChallenges(call.player).buy();
  return {};
}

// Marks the first half of each stage's points as won, rounded down: 2 of 5. The mark is the same 1
// that a real win saves.
void passVeteransEquipPoints(Record& veteran) {
  for (const auto& [id, stage] : DataReader::getDataTable("StageEquip").entries())
    for (const Value& pointId : stage["Stage"].items().first(stage["Stage"].size() / 2))
      veteran.set({"equipStage", "eqStageMap", id, pointId.text()}, 1);
}

Ref<DualPlayerBattleSession> makeEquipSession(const Value& battle) { return make<EquipBattleSession>(battle); }

}  // namespace

extern const Operations kEquipStageOperations =
    Operations()
        .on(Battles::kSession, "EquipStage", makeEquipSession)
        .on(Players::kOpened, "StageEquip_System", openEquipStage)
        .on(Players::kChanged, "combat", followFirstDaysCombat)
        .on(Players::kChanged, "topHeroesCombat", followFirstDaysCombat)
        .on(Resets::kAt, "StageEquip_FreeTimes", noteDaysCombat)
        .on(Shares::kVeteran, "equipStage", Shares::kModes, passVeteransEquipPoints)
        .lockedBy("StageEquip_System")
        .on(10449, enterEquipPoint)
        .on(10450, finishEquipPoint)
        .on(10451, buyEquipChallenge)
        .on(10452, fillEquipTeam)
        .on(10453, saveEquipTeam)
        .on(10454, leaveEquipPoint);
