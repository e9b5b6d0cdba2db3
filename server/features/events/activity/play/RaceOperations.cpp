// The boat race, an event with stages. What the player has reached is kept under "points", by point and difficulty:
// {maxScore, chosen}.

#include <algorithm>

#include "database/DataReader.h"
#include "qel/battle/session/ActivityStageBattleSession.h"
#include "qel/rules/ActivityPlayRules.h"
#include "qel/rules/Purchases.h"
#include "qel/rules/RankType.h"
#include "qel/rules/attributes/GameEnvType.h"
#include "qel/rules/heroes/TeamRules.h"
#include "server/battle/BattleTeams.h"
#include "server/battle/Battles.h"
#include "server/features/events/activity/Activities.h"
#include "server/features/events/activity/play/RunBoards.h"
#include "server/player/Deeds.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/player/Shares.h"

namespace {

// Runs a race over points that each have several difficulties, and pays coins for better scores.
// Starting a fight stores the point, the difficulty and the chosen conditions inside the battle,
// and settling it reads the conditions back from there to work out the score. Only the gain over
// the player's best is noted and paid. Once a difficulty is won, tickets can be spent to collect
// its best score again. Every such step goes through requireLeg, which checks that the point and
// difficulty are open.
constexpr const char* kRaceMode = "ActivityStage";
constexpr int64_t kRaceBestHeroes = 6;

const Value& getRaceMap(const RunningActivity& race) {
  return DataReader::requireRecordById("StageActivityMap", race.getSetting("stageMap").asText());
}

// A difficulty of a point that is open to the player.
struct RaceLeg {
  std::string pointId, diffId;
  // Counts from 1, in the order of the map's points, so that 0 in `openMaxOpint` can mean that
  // none is won yet.
  int64_t pointIndex;

  const Value& getDiff() const { return DataReader::requireRecordById("StageActivityDiff", diffId); }
  // There is a map here only after a win, which is how requireLeg and tellConditions recognise a
  // passed difficulty.
  Value getState(const RunningActivity& race) const { return race.get({"points", pointId, diffId}); }
};

RaceLeg requireLeg(Call& call, const RunningActivity& race) {
  const Value& point = call.record("StageActivityPoint", "point");
  const auto points = getRaceMap(race)["SubPoint"].items();
  const auto diffs = point["Diffs"].items();
  const auto place = std::ranges::find(points, point["Id"]);
  const auto diff = std::ranges::find(diffs, call["diff"]);
  // The point must be on this event's map and the difficulty must belong to the point. Checking
  // this first also keeps the iterators below from being read at the end.
  call.require(place != points.end() && diff != diffs.end());
  const RaceLeg leg{point["Id"].asText(), diff->asText(), place - points.begin() + 1};
  // `openMaxOpint` is the furthest point won. After point 2, point 3 is open and point 4 is
  // refused.
  call.require(leg.pointIndex <= race.get("openMaxOpint").asInt() + 1, GS_NOT_OPEN);
  // The first difficulty needs nothing more. Each later one needs a win on the one just before it
  // in the list.
  call.require(diff == diffs.begin() || race.get({"points", leg.pointId, (diff - 1)->text()}).isMap(), GS_NOT_OPEN);
  return leg;
}

// Returns all conditions that the difficulty offers. `choose` is 1 for those that are chosen in the list `choice`, and
// whatever else the list holds is ignored.
Value describeConditions(const RaceLeg& leg, const Value& choice) {
  const Value chosen = ActivityStageBattleSession::keepChosen(choice);
  Value conditions = Value::list();
  for (const Value& id : leg.getDiff()["Conditions"].items()) {
    const bool isChosen = std::ranges::any_of(chosen.items(), [&id](const Value& one) { return one["id"] == id; });
    conditions.add(Value::map({{"id", id}, {"type", "boss"}, {"choose", isChosen ? 1 : 0}}));
  }
  return conditions;
}

Value tellConditions(Call& call, RunningActivity& race) {
  const RaceLeg leg = requireLeg(call, race);
  const Value state = leg.getState(race);
  return Value::map({{"extraArray", describeConditions(leg, state["chosen"])},
                     {"extraPassData", Value::map({{"maxScore", state["maxScore"].asInt()}})},
                     {"pass", state.isMap()}});
}

Value beginRaceFight(Call& call, RunningActivity& race) {
  const RaceLeg leg = requireLeg(call, race);
  // Rebuilt from the difficulty's own conditions, so ids that the call makes up can't raise the
  // score.
  const Value conditions = describeConditions(leg, call.list("extraArray", 10));
  // Averages the combat of the best heroes, so 12,600 gives 2,100. The result is at least 1, even
  // for a player with no combat yet.
  const int64_t combatMean = std::max<int64_t>(call.player["topHeroesCombat"].asInt() / kRaceBestHeroes, 1);
  const Value& buff = DataReader::getRecordById("Skill", getRaceMap(race)["Buff"].asText());
  const Value team = BattleTeams::build(call.player, BattleTeams::getTeam(call.player, TeamType::kStageActivity),
                                        {.environment = std::string(GameEnvType::kActivityStage),
                                         .teamType = std::string(TeamType::kStageActivity),
                                         .effectId = buff["AttrEffect"][0].asText()});
  const Value pointInfo = Value::map({{"pointId", leg.pointId},
                                      {"diffId", leg.diffId},
                                      {"combatMean", combatMean},
                                      {"condition", ActivityStageBattleSession::keepChosen(conditions)}});
  const Value battle = Battles::make(kRaceMode, Value::map({{"pointInfo", pointInfo}, {"playerData", team}}));
  // The event's id travels with the battle, and settleRaceFight uses it to refuse a battle from
  // another run.
  Value answer = Battles::begin(call.player, kRaceMode, battle, Value::map({{"activityId", race.getId()}}));
  return answer.set("combatMean", combatMean).set("extraArray", conditions);
}

// Notes a won fight if its score is the player's best there. Returns by how much it beats the one before, or 0.
int64_t notePass(RunningActivity& race, const RaceLeg& leg, const Value& chosen, int64_t score) {
  // The old best must be read before it is replaced. With a best of 300, a score of 450 gives a
  // gain of 150, and `totalScore` stays the sum of all bests.
  const int64_t gain = score - leg.getState(race)["maxScore"].asInt();
  if (gain <= 0) return 0;
  race.set({"points", leg.pointId, leg.diffId}, Value::map({{"maxScore", score}, {"chosen", chosen}}));
  // Winning an earlier point again doesn't close later ones.
  race.set("openMaxOpint", std::max(race.get("openMaxOpint").asInt(), leg.pointIndex));
  race.add("totalScore", gain);
  // Tells other features about the gain, so that events which count this deed can add it to their
  // own scores.
  Deeds::note(race.player, "eventStageScored", gain);
  return gain;
}

Value giveRaceCoins(RunningActivity& race, int64_t coins) {
  // A win that beats nothing has a gain of 0, for which the answer is an empty list.
  return coins > 0 ? Payout::give(race.player, Payout::one(getRaceMap(race)["ScoreCost"], coins)) : Value::list();
}

Value settleRaceFight(Call& call, RunningActivity& race) {
  const RaceLeg leg = requireLeg(call, race);
  const FoughtBattle fought = Battles::finish(call.player, kRaceMode, call["resultData"]);
  const Value& pointInfo = fought.battle["pointInfo"];
  call.require(fought.modeData["activityId"] == race.getId() && pointInfo["diffId"] == leg.diffId);
  if (!fought.hasWon()) return Value::map({{"pass", false}});
  // Has to be taken before notePass, which overwrites it.
  const Value before = leg.getState(race)["maxScore"];
  const int64_t score = RaceRules::getScore(leg.getDiff()["Score"].asInt(), std::ssize(pointInfo["condition"]));
  const Value rewards = giveRaceCoins(race, notePass(race, leg, pointInfo["condition"], score));
  return Value::map({{"pass", true}, {"score", score}, {"lastMaxScore", before.asInt()}, {"rewards", rewards}});
}

Value buyRaceTickets(Call& call, RunningActivity& race) {
  const int64_t most = race.getSetting("mostBuys").asInt(), count = call.integer("count", 1, most);
  // The count is raised first and the old value derived from it. With 3 bought and 2 more wanted,
  // it becomes 5 and `bought` is 3, so the price is that of the next two tickets. A limit of 5
  // still allows this.
  const int64_t bought = race.add("boughtTickets", count) - count;
  call.require(bought + count <= most, GS_NONE_LEFT_TODAY);
  Inventory::take(call.player, "IR_Diamond",
                  Purchases::getPrice(race.getSetting("ticketPrices").text(), bought, count));
  Payout::giveOrRefuse(call.player, Payout::one(race.getSetting("ticketId"), count));
  return {};
}

Value sweepRaceLeg(Call& call, RunningActivity& race) {
  const int64_t best = requireLeg(call, race).getState(race)["maxScore"].asInt();
  const int64_t count = call.integer("num", 1, RaceRules::kMostSweeps);
  call.require(best > 0, GS_NOT_DONE);
  Inventory::take(call.player, race.getSetting("ticketId").text(), count);
  // Unlike a fight, this pays the full best score for each ticket: a best of 450 with 3 tickets
  // gives 1,350 coins. It raises neither `totalScore` nor the best.
  giveRaceCoins(race, best * count);
  return Value::map({{"costTicketNum", count}, {"rewardTotalScore", best * count}});
}

void beginRaceDay(RunningActivity& race) {
  race.set("boughtTickets", 0);
  // Cleared so that handOutTickets gives the day's tickets at the next look.
  race.set("hasDailyTickets", false);
}

void beginRace(RunningActivity& race) {
  race.set("openMaxOpint", 0);
  // The first day thus starts with the same values as any other.
  beginRaceDay(race);
}

// Runs with each look at the event. The day's first one brings tickets.
void handOutTickets(RunningActivity& race) {
  if (race.get("hasDailyTickets").isOn()) return;
  race.set("hasDailyTickets", true);
  Payout::give(race.player, race.getSetting("dailyTickets"));
}

Ref<DualPlayerBattleSession> makeRaceSession(const Value& battle) {
  // Takes `pointInfo` and `playerData` in the form in which beginRaceFight stored them.
  return make<ActivityStageBattleSession>(battle["pointInfo"], battle["playerData"], battle["logicSeed"],
                                          battle["dataSeed"]);
}

void rowVeteran(Record& veteran) {
  for (RunningActivity& race : Activities::findByType(veteran, "ACTIVITY_STAGE"))
    for (int64_t index = 1; index <= 2; ++index) {
      const std::string pointId = getRaceMap(race)["SubPoint"][index - 1].asText();
      const RaceLeg leg{pointId, DataReader::requireRecordById("StageActivityPoint", pointId)["Diffs"][0].asText(),
                        index};
      // Notes a win with no conditions on the first difficulty of points 1 and 2, at its plain
      // score. This opens point 3 for the veteran and pays the coins as a real win would.
      giveRaceCoins(race, notePass(race, leg, Value::list(), leg.getDiff()["Score"].asInt()));
    }
}

}  // namespace

extern const Operations kRaceOperations = Operations()
                                              .on(Activities::kBegin, "ACTIVITY_STAGE", beginRace)
                                              .on(Activities::kNewDay, "ACTIVITY_STAGE", beginRaceDay)
                                              .on(Activities::kRefresh, "ACTIVITY_STAGE", handOutTickets)
                                              .on(Activities::kAct, "ACTIVITY_STAGE:102", beginRaceFight)
                                              .on(Activities::kAct, "ACTIVITY_STAGE:103", settleRaceFight)
                                              .on(Activities::kAct, "ACTIVITY_STAGE:105", tellConditions)
                                              .on(Activities::kAct, "ACTIVITY_STAGE:111", buyRaceTickets)
                                              .on(Activities::kAct, "ACTIVITY_STAGE:112", sweepRaceLeg)
                                              .on(Battles::kSession, kRaceMode, makeRaceSession)
                                              .on(Shares::kVeteran, "boatRace", Shares::kEvents, rowVeteran);
