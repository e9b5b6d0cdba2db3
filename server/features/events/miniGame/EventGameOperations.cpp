/*
 * Runs the games that belong to events of the types "MINIGAME" and "DEEPSEA". beginEventRun takes
 * a play and stores a seed on the event; finishEventRun then judges the reported result, pays
 * within limits and hands the score to keepEventScore, which raises the stored bests and the board
 * of the round. A new day renews plays and daily values, while the round's best stays and decides
 * which score rewards can be taken. When a round ends, payRound pays its board.
 */
#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/RankType.h"
#include "qel/rules/Rewards.h"
#include "qel/rules/miniGame/MiniGameRules.h"
#include "server/core/Call.h"
#include "server/core/GameServer.h"
#include "server/core/Operations.h"
#include "server/core/Record.h"
#include "server/features/events/activity/Activities.h"
#include "server/features/events/activity/RunningActivity.h"
#include "server/features/events/miniGame/GameBoards.h"
#include "server/features/events/miniGame/GameRuns.h"
#include "server/player/Payout.h"
#include "server/player/Shares.h"
#include "server/world/Board.h"
#include "server/world/Calendar.h"

namespace {

bool isDeepSea(const RunningActivity& event) { return event.getType() == "DEEPSEA"; }

Board getEventBoard(const RunningActivity& event) {
  return GameBoards::ofEvent(event.player.getServer(), event.getRow(), event.getRun());
}

// The request may name any activity of the player, so the type is checked before game fields are
// read from it.
RunningActivity requireGameEvent(Call& call) {
  RunningActivity event = Activities::require(call.player, call.text("activityId"));
  call.require(event.getType() == "MINIGAME" || isDeepSea(event));
  return event;
}

// `gameTimes` counts down from maxTimes, unlike the club games, which count up. Bought plays are
// simply added to it, and those left over are lost here. Emptying `rewards` starts the paid
// amounts anew.
void renewEventPlays(RunningActivity& event) {
  event.set("gameTimes", event.getSetting("maxTimes"));
  event.set("buyTimes", 0);
  event.set("dailyHighestScore", 0);
  event.set("rewards", Value::map());
}

void beginRound(RunningActivity& event) {
  renewEventPlays(event);
  // Brings the best of earlier rounds back from `kept.best`, which keepEventScore raises together
  // with the other bests.
  event.set("historyHighestScore", event.get("kept.best").asInt());
}

void keepEventScore(RunningActivity& event, int64_t score) {
  // The four bests take the same score and differ in when they start again: renewEventPlays zeroes
  // the daily one, while beginRound restores the historic one.
  for (const char* best : {"dailyHighestScore", "roundHighestScore", "historyHighestScore", "kept.best"})
    event.set(best, std::max(score, event.get(best).asInt()));
  if (score > 0) getEventBoard(event).keepBest(event.player.getId(), {.score = score});
}

Value beginEventRun(Call& call, RunningActivity& event) {
  call.require(event.get("gameTimes").asInt() > 0, GameRuns::kNoPlaysLeft);
  event.add("gameTimes", -1);
  // The seed reaches the game as a field of the event, which is why the answer itself is empty.
  event.set("seed", GameRuns::begin(call.player, event.getId()));
  return {};
}

Value beginMiniGameRun(Call& call) {
  RunningActivity event = requireGameEvent(call);
  // The deep sea event starts its runs through its own action 101 instead.
  call.require(!isDeepSea(event));
  return beginEventRun(call, event);
}

GameRuns::Outcome judgeEventRun(const RunningActivity& event, const GameRuns::Run& run, const Parameters& result) {
  // Comes first, so that MiniGameConfig is read only for the other type. There, whatever isn't the
  // proposal game is judged as a plane war.
  if (isDeepSea(event)) return GameRuns::judgeDive(run, result);
  const Value game = event.getSetting("MiniGameConfig");
  if (game["type"].text() == MiniGameType::kProposal) return GameRuns::judgeBubbles(run, result);
  return GameRuns::judgePlaneWar(run, game["point"].text(), result);
}

Value finishEventRun(Call& call, RunningActivity& event) {
  const GameRuns::Run run = GameRuns::finish(call.player, event.getId());
  GameRuns::Outcome outcome = judgeEventRun(event, run, Parameters(call.map("result")));
  // Replaces any gold from the judge: 150 points at 2 gold each make 300. It has to be set before
  // payWithinLimits so that MaxReward covers it as well.
  if (const Value gold = event.getSetting("goldPerPoint")) outcome.amounts.set("IR_Gold", outcome.score * gold.asInt());
  const Value paid =
      GameRuns::payWithinLimits(call.player, event.locate("rewards"), outcome.amounts, event.getSetting("MaxReward"));
  keepEventScore(event, outcome.score);
  return Value::map({{"score", outcome.score}, {"reward", paid}});
}

Value buyEventPlays(Call& call, RunningActivity& event) {
  const int64_t count = call.integer("count", 1, 100), bought = event.get("buyTimes").asInt();
  // With a limit of 5 and 3 bought already, a count of 2 passes and a count of 3 is refused as a
  // whole.
  call.require(bought + count <= event.getSetting("buyLimit").asInt(), GameRuns::kNoPurchasesLeft);
  const Value cost = event.getSetting("buyTimesCost");
  GameRuns::chargePlays(call.player, cost["id"], cost["amount"], bought, count);
  event.add("buyTimes", count);
  event.add("gameTimes", count);
  return {};
}

Value takeScoreReward(Call& call, RunningActivity& event) {
  const int64_t score = call.integer("score", 1, 1'000'000);
  const std::string key = std::to_string(score);
  const Value rewardId = event.getSetting("scoreRewards")[key];
  call.require(rewardId.isOn());
  // Goes by the round's best, so a reward earned on one day can still be taken on a later day of
  // the round.
  call.require(event.get("roundHighestScore").asInt() >= score, GS_NOT_DONE);
  event.takeOnce({"taken", key});
  return Value::map({{"rewards", Payout::give(call.player, rewardId)}});
}

// Returns the rewards for thresholds reached but not taken when the event ends, or `Value()` if
// there are none.
Value gatherUntakenScoreRewards(RunningActivity& event) {
  const Value rewards = event.getSetting("scoreRewards");
  Value lists = Value::list();
  for (const auto& [score, rewardId] : rewards.entries())
    if (Value(score).asInt() <= event.get("roundHighestScore").asInt() && !event.get({"taken", score}))
      lists.add(Payout::listOf(rewardId));
  return lists.empty() ? Value() : Rewards::merge(lists);
}

Value sendEventBoard(Call& call) { return GameBoards::describePage(getEventBoard(requireGameEvent(call)), call); }

// Pays the board of an event when a round ends. The event's row of "Calendar" has the same id as the event.
template <const char* kEventId>
void payRound(GameServer& server, const CalendarPhase& ended) {
  const Value& event = DataReader::requireRecordById("Activity", kEventId);
  GameBoards::pay(GameBoards::ofEvent(server, event, ended.run), event["ActivityConfig"]["rankRewards"], event["Id"]);
}

// Named arrays, since a template argument of type `const char*` can't point to a string literal.
constexpr char kPlaneEvent[] = "PlaneWar", kBubbleEvent[] = "Proposal", kDeepSeaEvent[] = "DeepSea";

void letVeteranPlayEvents(Record& veteran) {
  // Comes first, so that Activities::find below sees the events that run now. Those it doesn't
  // find are skipped.
  Activities::renew(veteran);
  // Gives 30% of the top score in whole tens: 950 * 3 / 100 is 28, which makes 280.
  for (const char* id : {kPlaneEvent, kBubbleEvent, kDeepSeaEvent})
    if (auto event = Activities::find(veteran, id))
      keepEventScore(*event, event->getSetting("topScore").asInt() * 3 / 100 * 10);
}

}  // namespace

// The boards of club games have the rank type kMiniGame too, so the filling registered here serves
// them as well.
extern const Operations kEventGameOperations =
    Operations()
        .lockedBy(MiniGameRules::kFeature)
        .on(10203, beginMiniGameRun)
        .on(10901, sendEventBoard)
        .on(Activities::kAct, "DEEPSEA:101", beginEventRun)
        .on(Activities::kAct, "DEEPSEA:102", finishEventRun)
        .on(Activities::kAct, "DEEPSEA:103", buyEventPlays)
        .on(Activities::kAct, "MINIGAME:102", finishEventRun)
        .on(Activities::kAct, "MINIGAME:103", buyEventPlays)
        .on(Activities::kAct, "MINIGAME:104", takeScoreReward)
        .on(Activities::kBegin, "DEEPSEA", beginRound)
        .on(Activities::kBegin, "MINIGAME", beginRound)
        .on(Activities::kNewDay, "DEEPSEA", renewEventPlays)
        .on(Activities::kNewDay, "MINIGAME", renewEventPlays)
        .on(Activities::kEnd, "MINIGAME", gatherUntakenScoreRewards)
        .on(Board::kFill, RankType::kDeepSea, GameBoards::fill)
        .on(Board::kFill, RankType::kMiniGame, GameBoards::fill)
        .on(Calendar::kPhaseEnd, kBubbleEvent, payRound<kBubbleEvent>)
        .on(Calendar::kPhaseEnd, kDeepSeaEvent, payRound<kDeepSeaEvent>)
        .on(Calendar::kPhaseEnd, kPlaneEvent, payRound<kPlaneEvent>)
        .on(Shares::kVeteran, "eventGames", Shares::kEvents + 10, letVeteranPlayEvents);
