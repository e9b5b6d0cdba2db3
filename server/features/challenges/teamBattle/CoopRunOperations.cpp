/*
 * Carries a player through a run of the team battle, stage by stage. `enterCoopStage` begins the
 * next stage with the team's heroes, and a win in `finishCoopStage` lays out boxes, of which the
 * player may open the free ones and buy more. That choice ends with the next stage, on request or
 * at the reset. The last stage also unlocks the team box. Wins count towards a collection that
 * outlasts the run, while `beginNewRun` clears the rest.
 */
#include <algorithm>

#include "database/DataReader.h"
#include "foundation/Random.h"
#include "qel/battle/session/DualPlayerBattleSession.h"
#include "qel/battle/session/challenge/ScaledBattleSessions.h"
#include "qel/rules/ResultCode.h"
#include "qel/rules/attributes/GameEnvType.h"
#include "qel/rules/challenge/TeamBattleRules.h"
#include "qel/rules/heroes/TeamRules.h"
#include "server/battle/BattleTeams.h"
#include "server/battle/Battles.h"
#include "server/battle/FoughtBattle.h"
#include "server/core/Call.h"
#include "server/core/GameServer.h"
#include "server/core/Operations.h"
#include "server/core/Record.h"
#include "server/features/challenges/teamBattle/CoopAnswers.h"
#include "server/features/challenges/teamBattle/CoopTeams.h"
#include "server/player/Deeds.h"
#include "server/player/Payout.h"
#include "server/player/Resets.h"
#include "server/player/Shares.h"
#include "server/world/Mail.h"

// A run of the team battle belongs to each player alone. Its state is in "teamBattle": {battle: {teamId, team,
// stageRewards}, passStages, teamBox, collect, boxes: {rivalId, left: the contents of the boxes that are still closed
// after the last stage}}.
namespace {

constexpr const char* kCoopMode = "teamBattle";

int64_t getPassedStages(const Record& player) { return player["teamBattle"]["passStages"].asInt(); }
const Value& getRivalRecord(const Value& id) { return DataReader::requireRecordById("TeamBattleLibrary", id.text()); }

// The number stands with the last stage won and starts at 0 again with each new stage.
int64_t countOpenedBoxes(const Record& player) {
  return player["teamBattle"]["battle"]["stageRewards"][std::to_string(getPassedStages(player))]["rewardTimes"].asInt();
}

// `opened` is the number of boxes opened so far and so the index of the next one's price. At least
// one stage must have been won, since stages count from 1 and the price rows from 0. The callers
// make sure of it by first finding closed boxes.
int64_t getBoxPrice(const Record& player, int64_t opened) {
  return getRivalRecord(player["teamBattle"]["boxes"]["rivalId"])["Price"][getPassedStages(player) - 1][opened].asInt();
}

// The random number runs from 1 to the number of boxes, hence the 1 taken off for the index.
// `left` must not be empty. It is the caller's copy that shrinks, so the caller has to store it if
// the player's state is to change.
Value drawBox(Value& left) {
  const auto index = static_cast<size_t>(Random::shared().random(std::ssize(left.items())) - 1);
  Value content = left[index];
  left.eraseAt(index);
  return content;
}

// Ends the choice of boxes after a stage. Free boxes that the player hasn't opened come by mail.
void endBoxChoice(Record& player) {
  Value left = player.get("teamBattle.boxes.left"), free = Value::list();
  if (left.empty()) return;
  // Goes on from the boxes already opened to the first one that costs something. With prices 0, 0,
  // 50 and 100 and one box opened, one more is drawn for the mail and the other two lapse.
  for (int64_t opened = countOpenedBoxes(player); !left.empty() && getBoxPrice(player, opened) <= 0; ++opened)
    free.add(drawBox(left));
  Mail::sendUntaken(player, "TeamBattleBoxes", free);
  // The emptied list makes a second call return at once, so nothing is mailed twice. `rivalId`
  // stays, because the reward of the team box is looked up by it.
  player.set("teamBattle.boxes.left", Value::list());
}

Value saveFormation(Call& call) {
  const Value heroes = CoopTeams::getHeroes(*CoopTeams::require(call.player));
  const Value team = BattleTeams::check(call.player, call.map("team"), {.lent = heroes});
  // The check above accepts the lent heroes, but here the whole team must consist of heroes
  // brought to the coop team, the player's own included, and stand in the first wave.
  for (const TeamRules::Member& member : TeamRules::getMembers(team))
    call.require(heroes.has(member.heroId) && member.wave == 1, GS_WRONG_TEAM);
  call.player.set("teamBattle.battle.team", team);
  return CoopAnswers::describe(call.player);
}

Value enterCoopStage(Call& call) {
  const Ref<Record> team = CoopTeams::require(call.player);
  const int64_t stage = getPassedStages(call.player) + 1;
  call.require(stage <= TeamBattleRules::getRunLength(), CoopTeams::kRunDone);
  // Must happen before the next win, which replaces the boxes and starts a new count. The choice
  // is over even if the battle is then lost.
  endBoxChoice(call.player);
  Value heroes = CoopTeams::getHeroes(*team);
  std::vector<std::string> heroIds;
  for (const auto& [id, hero] : heroes.entries()) heroIds.push_back(id);
  // Uses the ids of all the team's heroes, so it has to come before the player's own is taken out
  // of `heroes` below.
  const Value formation = TeamBattleRules::completeFormation(call.player.get("teamBattle.battle.team"), heroIds);
  // The player's own hero isn't passed on as a lent one, so that everything counts that strengthens the player's
  // heroes.
  heroes.erase(team->get({"players", call.player.getId(), "heroId"}).text());
  const std::string effectId =
      DataReader::getDataByNameIdAndKey("TeamBattleBuff", team->get("buffIds.0").text(), "Effect").asText();
  const Value playerData =
      BattleTeams::build(call.player, formation,
                         {.environment = std::string(GameEnvType::kTeamBattle), .lent = heroes, .effectId = effectId});
  return Battles::begin(
      call.player, kCoopMode,
      Battles::make("TeamBattle",
                    Value::map({{"rivalId", team->get("rivalId")}, {"stage", stage}, {"playerData", playerData}})));
}

// Writes how far the player has come in a row of "TeamBattleCollect", which counts wins, in the form in which the game
// reads the progress of tasks. `level` is the number of rewards taken.
void writeCollectEntry(Record& player, const Value& entry, int64_t level, int64_t wins) {
  const int64_t mostLevel = entry["MaxLevel"].asInt();
  // `level` is also the index of the next reward. Once all are taken it would point past the end,
  // so the last target is shown instead: with `MaxLevel` 3, level 3 reads index 2.
  const int64_t target = entry["CollectProgress"][std::min(level, mostLevel - 1)]["wins"].asInt();
  const Value progress = Value::map({{"currentValue", wins}, {"targetValue", target}});
  // Status 0 means under way, 1 that a reward can be taken, and 2 that all have been taken. At
  // level 1 with a target of 5, four wins give 0 and the fifth gives 1.
  player.set({"teamBattle", "collect", entry["Id"].text()},
             Value::map({{"level", level},
                         {"completeTs", level == mostLevel ? player.getServer().nowMs() : 0},
                         {"taskStatus", level == mostLevel ? 2
                                        : wins >= target   ? 1
                                                           : 0},
                         {"taskValues", Value::map({{"0", progress}})}}));
}

int64_t countWins(const Value& collected) { return collected["taskValues"]["0"]["currentValue"].asInt(); }

void passCoopStage(Record& player, const Value& rival, int64_t stage) {
  player.set("teamBattle.passStages", stage);
  // No box of this stage has been opened yet, so the prices start from the first one again.
  player.set({"teamBattle", "battle", "stageRewards", std::to_string(stage)},
             Value::map({{"passStatus", 1}, {"rewardTimes", 0}}));
  // Replaces what was left of the stage before, which `enterCoopStage` has already settled.
  player.set("teamBattle.boxes", Value::map({{"rivalId", rival["Id"]}, {"left", rival["Reward"][stage - 1]}}));
  if (stage == TeamBattleRules::getRunLength()) player.set("teamBattle.teamBox", TBBoxState::kWaiting);
  const Value collected = player["teamBattle"]["collect"][rival["Collect"].text()];
  // After the last reward, wins are no longer counted, so the entry keeps the time of its
  // completion. A missing entry reads as level 0 and no wins, so the first win creates it.
  if (const Value& entry = DataReader::requireRecordById("TeamBattleCollect", rival["Collect"].text());
      collected["level"] != entry["MaxLevel"])
    writeCollectEntry(player, entry, collected["level"].asInt(), countWins(collected) + 1);
  Deeds::note(player, "teamBattleWon");
}

Value finishCoopStage(Call& call) {
  const Ref<Record> team = CoopTeams::of(call.player);
  // Asked before the battle is finished, since the check of the rival and the answer need the
  // team's record.
  call.require(!team.empty(), CoopTeams::kTeamEnded);
  const FoughtBattle fought = Battles::finish(call.player, kCoopMode, call["resultData"]);
  const int64_t stage = fought.battle["stage"].asInt();
  // The stage must still be the next one, so the same stage can't be won twice. The rival must be
  // the team's present one, which rules out a battle begun with a team that had another.
  call.require(stage == getPassedStages(call.player) + 1 && fought.battle["rivalId"] == team->get("rivalId"),
               GS_BATTLE_VERIFY_ERROR1);
  if (fought.hasWon()) {
    passCoopStage(call.player, getRivalRecord(fought.battle["rivalId"]), stage);
    // A copy of the progress for the team's record, which is what the other members get to see. It
    // has to be written before `tellTeam` sends that record out.
    team->set({"players", call.player.getId(), "passStages"}, stage);
  }
  return CoopAnswers::tellTeam(*team, call.player).set("pass", fought.hasWon());
}

Value requireClosedBoxes(Call& call) {
  const Value left = call.player.get("teamBattle.boxes.left");
  // The stage must be the one won last, so a late request from an earlier stage doesn't touch the
  // new boxes.
  call.require(call["stage"] == getPassedStages(call.player) && !left.empty(), GS_NONE_LEFT);
  return left;
}

Value openStageBox(Call& call) {
  Value left = requireClosedBoxes(call);
  const int64_t opened = countOpenedBoxes(call.player);
  // The game sends how many boxes it believes are open. If a request arrives twice, the second no
  // longer matches and neither opens nor charges for another box.
  call.require(call["opened"] == opened);
  if (const int64_t price = getBoxPrice(call.player, opened); price > 0)
    Payout::charge(call.player, Payout::one("IR_Diamond", price));
  const Value content = drawBox(left);
  call.player.set("teamBattle.boxes.left", left);
  // Moves the price on to that of the next box.
  call.player.add({"teamBattle", "battle", "stageRewards", std::to_string(getPassedStages(call.player)), "rewardTimes"},
                  1);
  return CoopAnswers::describe(call.player).set("rewards", Payout::give(call.player, Value::list({content})));
}

Value revealStageBoxes(Call& call) {
  // Read before the choice ends, as that empties the list. The answer shows the contents of all
  // closed boxes but pays out none of them; the free ones come by mail.
  const Value left = requireClosedBoxes(call);
  endBoxChoice(call.player);
  return Value::map({{"rewards", left}});
}

Value getTeamBoxReward(const Record& player) {
  return getRivalRecord(player.get("teamBattle.boxes.rivalId"))["TeamReward"];
}

Value takeTeamBox(Call& call) {
  const Value state = call.player.get("teamBattle.teamBox");
  // The state is missing until the last stage is won, so an unfinished run fails at the second
  // check, with GS_NOT_DONE.
  call.require(state != TBBoxState::kTaken, GS_TAKEN_ALREADY);
  call.require(state == TBBoxState::kWaiting, GS_NOT_DONE);
  call.player.set("teamBattle.teamBox", TBBoxState::kTaken);
  return CoopAnswers::describe(call.player)
      .set("rewards", Payout::giveOrRefuse(call.player, getTeamBoxReward(call.player)));
}

Value takeCollectReward(Call& call) {
  const Value& entry = call.record("TeamBattleCollect", "collectId");
  const Value collected = call.player["teamBattle"]["collect"][entry["Id"].text()];
  call.require(collected["taskStatus"] == 1, collected["taskStatus"] == 2 ? GS_TAKEN_ALREADY : GS_NOT_DONE);
  const int64_t level = collected["level"].asInt();
  // The wins carry over to the next target, so another reward may be ready at once: with targets 3
  // and 5 and six wins, taking the first leaves the status at 1. The reward paid is that of the
  // old level.
  writeCollectEntry(call.player, entry, level + 1, countWins(collected));
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, entry["CollectProgress"][level]["reward"])}});
}

void beginNewRun(Record& player) {
  Battles::leave(player, kCoopMode);
  // Without a saved formation or a won stage there is no run to settle, and no push is sent.
  if (!player["teamBattle"].has("battle")) return;
  // This and the mail for the team box need the stage, the boxes and the rival, so both come
  // before the fields are erased. A reward that is still waiting is sent by mail and not lost.
  endBoxChoice(player);
  if (player.get("teamBattle.teamBox") == TBBoxState::kWaiting)
    Mail::send(player.getServer(), player.getId(),
               {.configId = "TeamBattleBoxes", .rewards = getTeamBoxReward(player)});
  // "collect" isn't among these fields, so its wins and rewards carry over into the next run.
  for (const char* field : {"battle", "passStages", "teamBox", "boxes"}) player.erase({"teamBattle", field});
  player.getServer().push(player.getId(), TeamBattleRules::kResetPush);
}

void fillVeteransCollection(Record& veteran) {
  int64_t wins = 0;
  for (const auto& [id, entry] : DataReader::getDataTable("TeamBattleCollect").entries().first(3)) {
    // The first three entries get 8, 6 and 4 wins, each with one reward already taken.
    writeCollectEntry(veteran, entry, 1, 8 - wins);
    wins += 2;
  }
}

Ref<DualPlayerBattleSession> makeCoopSession(const Value& battle) { return make<TeamBattleSession>(battle); }

}  // namespace

// The reset ties `beginNewRun` to its schedule, and each login reports how many stages of the run
// are passed. "TeamBattle" is the type that `enterCoopStage` gives its battles, and it selects the
// session that plays them.
extern const Operations kCoopRunOperations =
    Operations()
        .on(Battles::kSession, "TeamBattle", makeCoopSession)
        .on(Resets::kAt, "TeamBattle_Reset", beginNewRun)
        .on(Shares::kVeteran, "teamBattleCollection", Shares::kModes, fillVeteransCollection)
        .onLogin([](Call& call, Value& extra) { extra.set("teamBattleCount", getPassedStages(call.player)); })
        .lockedBy("TeamBattle_System")
        .on(13109, enterCoopStage)
        .on(13110, finishCoopStage)
        .on(13111, openStageBox)
        .on(13112, takeTeamBox)
        .on(13116, takeCollectReward)
        .on(13118, saveFormation)
        .on(13120, revealStageBoxes);
