// Fighting and sweeping the points of the main and the elite stage.
#include "qel/rules/Rewards.h"
#include "server/battle/Battles.h"
#include "server/core/Operations.h"
#include "server/features/stage/PointBattles.h"
#include "server/player/Conditions.h"
#include "server/player/Deeds.h"
#include "server/player/Drops.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/world/Count.h"

namespace {

using Campaign::PointPlace;

constexpr const char* kStageMode = "stage";
constexpr int kTooFewStarsToSweep = 50701, kNoChallengesLeft = 50702;
// The most runs of one point in a request: 50 once "Sweep_50" is unlocked, else 10. `raidElite`
// keeps to 10 for each point.
constexpr int64_t kMostSweeps = 10, kMostSweepsLater = 50;

bool isElite(const PointPlace& point) { return point.map->type == StageType::kElite; }
Count getEliteChallenges(Record& player, const PointPlace& point) { return Count(player, "ElitePoint", point.id); }
int64_t getEnergyCost(const PointPlace& point) { return Campaign::recordOf(point)["CostEnergy"].asInt(); }

// Changes nothing, so it can be asked before a battle and again between two runs of a sweep.
// Challenges are judged before energy: an elite point that lacks both answers `kNoChallengesLeft`.
int findWinRefusal(Record& player, const PointPlace& point) {
  if (isElite(point) && getEliteChallenges(player, point).getLeft() <= 0) return kNoChallengesLeft;
  return Inventory::count(player, "IR_Power") >= getEnergyCost(point) ? GS_SUCCESS : GS_TOO_LITTLE;
}

void requireMeansToWin(Record& player, const PointPlace& point) {
  const int refusal = findWinRefusal(player, point);
  Parameters::require(refusal == GS_SUCCESS, refusal);
}

// Only a win costs, and it pays in the same breath.
Value settleWin(Record& player, const PointPlace& point, const Value& besides = {}) {
  const Value& record = Campaign::recordOf(point);
  if (getEnergyCost(point) > 0) Inventory::take(player, "IR_Power", getEnergyCost(point));
  if (isElite(point)) getEliteChallenges(player, point).use(1, kNoChallengesLeft);
  Inventory::give(player, "IR_Exp", record["PlayerExp"].asInt());
  Inventory::give(player, "IR_Gold", record["Gold"].asInt());
  const Value drops = Drops::roll(player, {point.id, StageRules::getWord(point.map->type)});
  // The rewards for stars are merged with the drops, so they are paid and told as one list. A
  // sweep earns no stars and leaves `besides` empty.
  const Value items = Payout::give(player, Rewards::merge(Value::list({besides, drops})));
  Deeds::note(player, "stageWon", 1, point.id);
  if (isElite(point)) Deeds::note(player, "eliteWon", 1, point.id);
  return Value::map({{"playerExp", record["PlayerExp"]}, {"goldReward", record["Gold"]}, {"itemRewards", items}});
}

// Keeps the best. Gives what the first pass and the last star bring.
Value keepStars(Record& player, const PointPlace& point, int stars) {
  const Value& record = Campaign::recordOf(point);
  const int before = Campaign::getStars(player, point);
  // Rewards need a rise in stars, so a point that is won again with the same result brings neither
  // of them a second time.
  if (stars <= before) return {};
  player.set(Campaign::pathOf(point) / "stars", stars);
  Value lists = Value::list();
  // Zero saved stars stand for a point not yet won, which works because `finishPoint` saves at
  // least 1. A first win with 3 of 3 stars brings both rewards; a rise from 1 to 3 brings just the
  // second.
  if (before == 0 && record["FirstReward"].isOn()) lists.add(Payout::listOf(record["FirstReward"]));
  if (stars == std::ssize(StageRules::getStarConditions(record)) && record["FullStarReward"].isOn())
    lists.add(Payout::listOf(record["FullStarReward"]));
  return Rewards::merge(lists);
}

// Energy and challenges are tested here but not spent, since `settleWin` takes them after a win. A
// point marked `isOnce` can't be entered again once passed, and one without a `StageArmy` has
// nobody to fight.
Value enterPoint(Call& call) {
  const PointPlace& point = Campaign::requirePoint(call);
  call.require(Campaign::isOpen(call.player, point), GS_NOT_OPEN);
  call.require(!point.isOnce || !Campaign::isPassed(call.player, point.id), GS_TAKEN_ALREADY);
  call.require(!Campaign::recordOf(point)["StageArmy"].empty());
  requireMeansToWin(call.player, point);
  return Value::map({{"battleData", Battles::begin(call.player, kStageMode, PointBattles::make(call.player, point))}});
}

Value finishPoint(Call& call) {
  const PointPlace* point = StageRules::findPoint(call.text("pointId"));
  call.require(point);
  const FoughtBattle fought = Battles::finish(call.player, kStageMode, call["resultData"]);
  // The battle remembers where it was fought, so its result counts for that point alone, whatever
  // id the request names.
  call.require(fought.battle["pointId"] == point->id);
  if (!fought.hasWon()) return Value::map({{"pass", false}});

  const Value met = PointBattles::judgeStars(StageRules::getStarConditions(Campaign::recordOf(*point)), fought);
  // Each condition met is a star, so {"1": true, "3": true} saves 2. A win that meets none still
  // saves 1; otherwise `keepStars` would see no rise from 0 and hold back the first reward. This
  // has to come before `settleWin`, which pays what it returns.
  const Value firstRewards = keepStars(call.player, *point, std::max(1, static_cast<int>(met.size())));
  PointBattles::rank(call.player, *point, fought);
  return Value::map({{"pass", true}, {"stars", met}, {"rewards", settleWin(call.player, *point, firstRewards)}});
}

Value leavePoint(Call& call) {
  Battles::leave(call.player, kStageMode);
  return {};
}

// As many as energy and challenges allow.
void sweepPoint(Record& player, const PointPlace& point, int64_t times, Value& wipes) {
  // Each run spends, so the means are tested again before the next one. With 25 energy, a cost of
  // 6 and `times` 10, there are four runs and 1 energy is left, if no reward adds some.
  for (; times > 0 && findWinRefusal(player, point) == GS_SUCCESS; --times)
    wipes.add(settleWin(player, point).set("pointId", point.id));
}

Value sweep(Call& call) {
  const PointPlace& point = Campaign::requirePoint(call);
  const int64_t times =
      call.integer("times", 1, Conditions::isUnlocked(call.player, "Sweep_50") ? kMostSweepsLater : kMostSweeps);
  Conditions::requireUnlocked(call.player, times == 1 ? "Normal_OnceRaid" : "Normal_Raid");
  call.require(StageRules::canSweep(point, Campaign::getStars(call.player, point)), kTooFewStarsToSweep);
  // Refuses with the exact reason if not even one run is possible. Past this line `sweepPoint`
  // makes at least one, because it starts with the same test.
  requireMeansToWin(call.player, point);
  Value wipes = Value::list();
  sweepPoint(call.player, point, times, wipes);
  return Value::map({{"wipes", wipes}});
}

Value raidElite(Call& call) {
  call.require(call["stageType"] == StageType::kElite);
  Value wipes = Value::list();
  // The answer in case no run comes about. It stays at too few stars unless some elite point may
  // be swept.
  int refusal = kTooFewStarsToSweep;
  for (const PointPlace& point : StageRules::getPoints(StageType::kElite)) {
    if (!StageRules::canSweep(point, Campaign::getStars(call.player, point))) continue;
    sweepPoint(call.player, point, kMostSweeps, wipes);
    // A lack of energy, once found, isn't overwritten by a later point's lack of challenges. If no
    // run was made, the test has failed at each point that may be swept, so the request below is
    // never refused with `GS_SUCCESS`.
    if (refusal != GS_TOO_LITTLE) refusal = findWinRefusal(call.player, point);
  }
  call.require(!wipes.empty(), refusal);
  return Value::map({{"wipes", wipes}});
}

bool hasPassedPoint(const Record& player, const Value& pointId) { return Campaign::isPassed(player, pointId.text()); }

}  // namespace

extern const Operations kStageOperations = Operations()
                                               .on(Conditions::kKey, "STAGE", hasPassedPoint)
                                               .on(10401, enterPoint)
                                               .on(10402, finishPoint)
                                               .on(10403, leavePoint)
                                               .on(10404, sweep)
                                               .lockedBy("Elite_Raid")
                                               .on(10405, raidElite);
