/*
 * Runs the special stages, where even a lost battle pays a share of the point's rewards.
 * `enterSpPoint` checks that a challenge is left and starts the battle; `finishSpPoint` uses up
 * the challenge, measures how much of the enemies' health was taken, notes the fight and pays. The
 * notes feed the point's best result, the stage's ranking board and the progress towards its
 * boxes. The heroes listed under `buffs` are refreshed when the player's "develop" data changes,
 * and their number raises the rewards.
 */
#include <algorithm>

#include "database/DataReader.h"
#include "foundation/Random.h"
#include "qel/battle/session/DualPlayerBattleSession.h"
#include "qel/battle/session/challenge/ScaledBattleSessions.h"
#include "qel/rules/RankType.h"
#include "qel/rules/ResultCode.h"
#include "qel/rules/challenge/SpStageRules.h"
#include "qel/rules/effects/Effects.h"
#include "qel/rules/strength/Strength.h"
#include "server/battle/BattleTeams.h"
#include "server/battle/Battles.h"
#include "server/battle/FoughtBattle.h"
#include "server/core/Call.h"
#include "server/core/GameServer.h"
#include "server/core/Operations.h"
#include "server/core/Record.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Deeds.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/player/Shares.h"
#include "server/world/Board.h"
#include "server/world/Count.h"
#include "server/world/Townsfolk.h"

// The player's state in this mode is in "spStages": stage id to {challengeTime, totalProgressCount, pointInfos,
// receivedRewards, buffs}.
namespace {

constexpr const char* kSpStageMode = "spStage";

// The name joins "SpStage" and the stage's id. The extra challenges registered at the end of this
// file use names of the same form, such as "SpStageGold", so the two must stay in step.
Count countSpChallenges(Record& player, const Value& stage) { return Count(player, "SpStage" + stage["Id"].asText()); }

// Adds up the player's "ExtraTimes" effects that are meant for this mode: two effects with `times`
// 1 and 2 give 3 more challenges. The stage plays no part in it, so the stages registered with it
// get the same number.
int64_t countMoreSpChallenges(const Record& player) {
  const Strength strength(player.getData());
  int64_t times = 0;
  for (const SpecialEffect& effect : strength.getEffectManager().getSpecialEffects("ExtraTimes"))
    if (effect.getParameter()["system"] == "SpStage") times += effect.getParameter()["times"].asInt();
  return times;
}

void listBonusHeroes(Record& player) {
  if (Townsfolk::isOne(player.getId())) return;
  for (const auto& [id, stage] : DataReader::getDataTable("StageSp").entries()) {
    // The list is built anew and written even when it is empty, so a hero that the player no
    // longer owns drops out of the bonus.
    Value owned = Value::list();
    for (const Value& heroId : stage["HeroList"].items())
      if (Heroes::owns(player, heroId.text())) owned.add(heroId);
    player.update({"spStages", id, "buffs"}, owned);
  }
}

Value enterSpPoint(Call& call) {
  const Value& stage = call.record("StageSp", "stageId");
  const Value& pointId = call.record("StageSpPoint", "pointId")["Id"];
  const Value infos = call.player["spStages"][stage["Id"].text()]["pointInfos"];
  call.require(SpStageRules::isPointOpen(stage, infos, call.player["level"].asInt(), pointId.text()), GS_NOT_OPEN);
  // The challenge is only checked here. `finishSpPoint` uses it, so a battle that never ends costs
  // none.
  call.require(countSpChallenges(call.player, stage).getLeft() > 0, GS_NONE_LEFT_TODAY);
  // The stage decides which of the player's teams fights and in which environment, so the call
  // doesn't name a team.
  const std::string teamType = stage["TeamType"].asText();
  const Value playerData = BattleTeams::build(call.player, BattleTeams::getTeam(call.player, teamType),
                                              {.environment = stage["Env"].asText(), .teamType = teamType});
  return Battles::begin(
      call.player, kSpStageMode,
      Battles::make("SpStage",
                    Value::map({{"stageId", stage["Id"]}, {"pointId", pointId}, {"playerData", playerData}})));
}

// Returns the win with the lowest combat at the point: {passCombat, nickname}. Until a person does better, it belongs
// to a townsman of about the point's level.
Value findBestSpReport(GameServer& server, const Value& point) {
  if (const Value best = server.getStore().findOrMake("spStageBest", point["Id"].asText())->get("best")) return best;
  // The townsman's result is worked out again at each call and isn't stored; the record gets its
  // `best` from `keepBestSpReport`. For a point of level 20 the townsman is drawn near level 23.
  Random random = Townsfolk::getRandom(point["Id"].text(), "spStageBest");
  const Value townsman = Players::describe(server, Townsfolk::drawNearLevel(point["Level"].asInt() + 3, 1, random)[0]);
  return Value::map({{"passCombat", townsman["combat"]}, {"nickname", townsman["nickname"]}});
}

void keepBestSpReport(Record& player, const Value& point, int64_t combat) {
  // A win has to be strictly lower than the best so far, and the first one has to beat the
  // townsman. Against 5000, a win with 5000 changes nothing and one with 4999 is stored.
  if (combat >= findBestSpReport(player.getServer(), point)["passCombat"].asInt()) return;
  const Ref<Record> record = player.getServer().getStore().findOrMake("spStageBest", point["Id"].asText());
  record->set("best", Value::map({{"passCombat", combat}, {"nickname", player["nickname"]}}));
}

void noteSpFight(Record& player, const Value& stage, const Value& point, const FoughtBattle& fought, double share) {
  const std::string_view stageId = stage["Id"].text(), pointId = point["Id"].text();
  // Read before the entry is replaced, so that a later defeat neither takes back `passed` nor
  // lowers `bestShare`.
  const Value info = player["spStages"][stageId]["pointInfos"][pointId];
  player.set({"spStages", stageId, "pointInfos", pointId},
             Value::map({{"passed", info["passed"].isOn() || fought.hasWon()},
                         {"bestShare", std::max(share, info["bestShare"].asNumber())}}));
  // Counts fights, not wins. `takeSpBox` compares this number with what a box asks for.
  player.add({"spStages", stageId, "totalProgressCount"}, 1);
  // The board ranks by damage, so a lost battle can set a new best as well. The duration is stored
  // beside the score.
  Board(player.getServer(), stage["RankType"].asInt32())
      .keepBest(player.getId(),
                {.score = fought.getDamageDealt(), .extra = Value::map({{"useTime", fought.getDurationMs()}})});
  if (fought.hasWon()) keepBestSpReport(player, point, fought.battle["playerData"]["combat"].asInt());
  Deeds::note(player, "spStageFought", 1, stageId);
}

// Returns the share of the enemies' health that the player has taken, from 0 to 1. Health that they have recovered
// counts as taken.
double measureShareTaken(const FoughtBattle& fought) {
  // A win counts in full, whatever the damage adds up to.
  if (fought.hasWon()) return 1;
  const double dealt = fought.getDamageDealt() / fought.getFullHealth(FoughtBattle::kRival);
  // Damage can exceed what the enemies have lost, because they may recover: with 1000 health, 700
  // dealt and half left, the share is 0.7, not 0.5. The lower bound covers health lost without
  // counted damage: 300 dealt with half left gives 0.5. The upper bound stops heavy recovery from
  // giving more than 1.
  return std::clamp(dealt, 1 - fought.getHealthLeft(FoughtBattle::kRival), 1.0);
}

// Returns that share of the rewards, without those of which nothing would be left.
Value getShareOf(const Value& rewards, double share) {
  // The share can be above 1, since `finishSpPoint` has already multiplied it by the hero bonus.
  const Value all = Payout::times(rewards, share);
  Value some = Value::list();
  for (const Value& reward : all.items())
    if (reward["amount"].asInt() > 0) some.add(reward);
  return some;
}

Value finishSpPoint(Call& call) {
  const Value &stage = call.record("StageSp", "stageId"), &point = call.record("StageSpPoint", "pointId");
  const FoughtBattle fought = Battles::finish(call.player, kSpStageMode, call["resultData"]);
  // Both ids must match the battle that was begun, because the rewards and the notes below go by
  // the records named in the call.
  call.require(fought.battle["stageId"] == stage["Id"] && fought.battle["pointId"] == point["Id"],
               GS_BATTLE_VERIFY_ERROR1);
  // A lost battle uses a challenge too, as it also pays.
  countSpChallenges(call.player, stage).useOnceSince(fought.begunAt);
  const double share = measureShareTaken(fought);
  noteSpFight(call.player, stage, point, fought, share);
  // The bonus depends on how many of the stage's listed heroes the player owns, not on whether
  // they fought. With a bonus of 0.2, a share of 0.5 pays 0.6 of the rewards, while the answer
  // still gives 0.5 as the share.
  const double bonus = SpStageRules::getBonus(call.player["spStages"][stage["Id"].text()]["buffs"].size());
  return Value::map({{"pass", fought.hasWon()},
                     {"damage", fought.getDamageDealt()},
                     {"share", share},
                     {"rewards", Payout::give(call.player, getShareOf(point["Reward"], share * (1 + bonus)))}});
}

Value takeSpBox(Call& call) {
  const Value& stage = call.record("StageSp", "stageId");
  // Limits the index to the stage's boxes, so that the lookups below always find one.
  const int64_t index = call.integer("index", 0, std::ssize(stage["Boxes"].items()) - 1);
  const Value state = call.player["spStages"][stage["Id"].text()];
  const std::string position = std::to_string(index);
  call.require(!state["receivedRewards"].has(position), GS_TAKEN_ALREADY);
  call.require(state["totalProgressCount"].asInt() >= stage["Boxes"][index]["count"].asInt(), GS_NOT_DONE);
  // The box's position is the key, and its mere presence means taken. The boxes don't use up
  // progress: `totalProgressCount` stays as it is, and each box compares its own `count` with the
  // total.
  call.player.set({"spStages", stage["Id"].text(), "receivedRewards", position}, 2);
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, stage["Boxes"][index]["reward"])}});
}

Value listBestSpReports(Call& call) {
  Value reports = Value::map();
  for (const Value& id : call.record("StageSp", "stageId")["Points"].items())
    reports.set(id.text(), findBestSpReport(call.server, DataReader::requireRecordById("StageSpPoint", id.text())));
  return reports;
}

void fillSpBoard(Board& board) {
  // Only the main board is filled, the one without a sub-id, and only while it needs it.
  if (!board.getSubId().empty() || !board.needsFilling()) return;
  Random& random = Random::shared();
  // The scores are made up, not fought for: a townsman of level 50 gets between 35,000 and 50,000.
  // The time of 30 to 60 seconds is in milliseconds, like the duration that `noteSpFight` stores.
  for (const Townsfolk::Townsman& townsman : Townsfolk::getAll())
    board.set(townsman.rid, {.score = townsman.level * random.random(700, 1000),
                             .extra = Value::map({{"useTime", random.random(30'000, 60'000)}})});
}

void passVeteransSpPoints(Record& veteran) {
  for (const auto& [id, stage] : DataReader::getDataTable("StageSp").entries()) {
    // Half of the points, rounded down: of 7 points the first 3 are passed. They are written as
    // full wins, in the form that `noteSpFight` uses.
    for (const Value& pointId : stage["Points"].items().first(stage["Points"].size() / 2))
      veteran.set({"spStages", id, "pointInfos", pointId.text()}, Value::map({{"passed", true}, {"bestShare", 1}}));
    veteran.set({"spStages", id, "totalProgressCount"}, 9);
    // The first box is marked as taken without paying its reward here.
    veteran.set({"spStages", id, "receivedRewards", "0"}, 2);
  }
}

Ref<DualPlayerBattleSession> makeResourceSession(const Value& battle) { return make<ResourceBattleSession>(battle); }

}  // namespace

// The stages for gold, experience and food share the same functions for extra challenges and for
// filling their boards. "SpStage" is the type that `enterSpPoint` gives its battles, and it
// selects the session that plays them.
extern const Operations kSpStageOperations = Operations()
                                                 .on(Battles::kSession, "SpStage", makeResourceSession)
                                                 .on(Players::kChanged, "develop", listBonusHeroes)
                                                 .on(Count::kMore, "SpStageGold", countMoreSpChallenges)
                                                 .on(Count::kMore, "SpStageExp", countMoreSpChallenges)
                                                 .on(Count::kMore, "SpStageFood", countMoreSpChallenges)
                                                 .on(Board::kFill, RankType::kGold, fillSpBoard)
                                                 .on(Board::kFill, RankType::kExp, fillSpBoard)
                                                 .on(Board::kFill, RankType::kFood, fillSpBoard)
                                                 .on(Shares::kVeteran, "spStage", Shares::kModes, passVeteransSpPoints)
                                                 .lockedBy("StageSp_System")
                                                 .on(41401, enterSpPoint)
                                                 .on(41402, finishSpPoint)
                                                 .on(41403, takeSpBox)
                                                 .on(41404, listBestSpReports);
