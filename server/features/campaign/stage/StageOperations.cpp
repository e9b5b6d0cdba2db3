// Fights at the points of all stages, and sweeps (wins without a fight) on the main and the elite stage.
#include <ranges>

#include "qel/battle/session/StageBattleSession.h"
#include "server/battle/Battles.h"
#include "server/core/Operations.h"
#include "server/features/campaign/adventure/Adventure.h"
#include "server/features/campaign/hardStage/HardRuns.h"
#include "server/features/campaign/stage/PointBattles.h"
#include "server/features/campaign/stage/PointWins.h"
#include "server/player/Conditions.h"

namespace {

using Campaign::PointPlace;

// Also what `raidElite` answers when no elite point has the stars for a sweep.
constexpr int kTooFewStarsToSweep = 50701;
// The higher limit needs "Sweep_50" and holds for `sweep` only. `raidElite` stays at 10 wins for
// each point.
constexpr int64_t kMostSweeps = 10, kMostSweepsLater = 50;

// Refuses what can't be fought: a point that may be won once and is passed, one without an army,
// or one the player can't pay for. Nothing is charged yet, since `settlePlainBattle` does that
// after a win.
Value beginPlainBattle(Call& call, const PointPlace& point) {
  call.require(!point.isOnce || !Campaign::isPassed(call.player, point.id), GS_TAKEN_ALREADY);
  call.require(!Campaign::recordOf(point)["StageArmy"].empty());
  PointWins::requireMeans(call.player, point);
  return Battles::begin(call.player, PointBattles::kMode, PointBattles::make(call.player, point));
}

// A defeat returns at once, so it costs nothing and changes neither stars nor ranks.
Value settlePlainBattle(Record& player, const PointPlace& point, const FoughtBattle& fought) {
  if (!fought.hasWon()) return Value::map({{"pass", false}});
  const Value met = PointBattles::judgeStars(point, PointBattles::Toll::of(fought));
  // A win that meets no star condition still counts as 1 star, while the answer's `stars` lists
  // just the conditions met. `keepStars` only returns the rewards for new stars, so they are
  // passed on to `settle`, which pays them with the others.
  const Value firstRewards = PointWins::keepStars(player, point, std::max(1, static_cast<int>(met.size())));
  PointBattles::rank(player, point, fought);
  return Value::map(
      {{"pass", true}, {"stars", met}, {"rewards", PointWins::settle(player, point, fought.begunAt, firstRewards)}});
}

// The hard stage and the adventure have their own rules for a fight. The other types share the
// plain one, and `finishPoint` must split them in the same way.
Value beginBattle(Call& call, const PointPlace& point) {
  switch (point.map->type) {
    case StageType::kHard: return HardRuns::beginBattle(call, point);
    case StageType::kAdventure: return Adventure::beginBattle(call.player, point);
    default: return beginPlainBattle(call, point);
  }
}

// Whether the point is open is checked here for all stage types, before their own checks.
Value enterPoint(Call& call) {
  const PointPlace& point = Campaign::requirePoint(call);
  call.require(Campaign::isOpen(call.player, point), GS_NOT_OPEN);
  return Value::map({{"battleData", beginBattle(call, point)}});
}

// Ends the fight that `enterPoint` began and settles it by the type of its stage.
Value finishPoint(Call& call) {
  const PointPlace* point = StageRules::findPoint(call.text("pointId"));
  call.require(point);
  const FoughtBattle fought = Battles::finish(call.player, PointBattles::kMode, call["resultData"]);
  // The point in the call must be the one the battle was begun at. Otherwise a win at one point
  // would be settled as a win at another.
  call.require(fought.battle["pointId"] == point->id);
  switch (point->map->type) {
    case StageType::kHard: return HardRuns::settleBattle(call.player, *point, fought);
    case StageType::kAdventure: return Adventure::settleBattle(call.player, *point, fought);
    default: return settlePlainBattle(call.player, *point, fought);
  }
}

// The call doesn't say which stage the player leaves, so a run on the hard stage is ended whatever
// the battle was.
Value leavePoint(Call& call) {
  Battles::leave(call.player, PointBattles::kMode);
  HardRuns::end(call.player);
  return {};
}

// Sweeps a point up to `times` times, as far as energy and challenges allow.
Value sweep(Call& call) {
  const PointPlace& point = Campaign::requirePoint(call);
  const int64_t times =
      call.integer("times", 1, Conditions::isUnlocked(call.player, "Sweep_50") ? kMostSweepsLater : kMostSweeps);
  // A single sweep and several at once are unlocked separately, so the number must be known before
  // this check.
  Conditions::requireUnlocked(call.player, times == 1 ? "Normal_OnceRaid" : "Normal_Raid");
  call.require(StageRules::canSweep(point, Campaign::getStars(call.player, point)), kTooFewStarsToSweep);
  // Makes sure of at least one win. Without it, a player who can't pay would get an empty list
  // instead of an error code.
  PointWins::requireMeans(call.player, point);
  Value wipes = Value::list();
  PointWins::sweep(call.player, point, times, wipes);
  return Value::map({{"wipes", wipes}});
}

// Sweeps each elite point that has the stars for it. The newest comes first, as in the game's list, since energy may
// not last for all.
Value raidElite(Call& call) {
  call.require(call["stageType"] == StageType::kElite);
  Value wipes = Value::list();
  int refusal = kTooFewStarsToSweep;
  for (const PointPlace& point : std::views::reverse(StageRules::getPoints(StageType::kElite))) {
    if (!StageRules::canSweep(point, Campaign::getStars(call.player, point))) continue;
    PointWins::sweep(call.player, point, kMostSweeps, wipes);
    // Keeps the reason to give if nothing was swept. Once it is GS_TOO_LITTLE it stays, even if a
    // later point is refused for something else. It can become GS_SUCCESS when a sweep leaves
    // means for more, but then `wipes` isn't empty and the reason isn't used.
    if (refusal != GS_TOO_LITTLE) refusal = PointWins::findRefusal(call.player, point);
  }
  call.require(!wipes.empty(), refusal);
  return Value::map({{"wipes", wipes}});
}

// Answers conditions of the kind "STAGE", whose value is the id of the point to pass.
bool hasPassedPoint(const Record& player, const Value& pointId) { return Campaign::isPassed(player, pointId.text()); }

Ref<DualPlayerBattleSession> makeFoesSession(const Value& battle) { return make<StageBattleSession>(battle); }

}  // namespace

extern const Operations kStageOperations = Operations()
                                               .on(Battles::kSession, "StageFoes", makeFoesSession)
                                               .on(Conditions::kKey, "STAGE", hasPassedPoint)
                                               .on(10401, enterPoint)
                                               .on(10402, finishPoint)
                                               .on(10403, leavePoint)
                                               .on(10404, sweep)
                                               .lockedBy("Elite_Raid")
                                               .on(10405, raidElite);
