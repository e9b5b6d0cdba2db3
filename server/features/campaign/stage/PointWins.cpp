/*
 * Charges and pays for wins at campaign points. `settle` does so for one battle that was fought,
 * `sweep` for as many wins as the player can afford without a battle. `requireMeans` only checks,
 * so the energy and the elite challenge are taken when the win is settled, not when the battle
 * begins. Stars are separate: `keepStars` stores them and returns the rewards that they bring,
 * unpaid.
 */
#include "server/features/campaign/stage/PointWins.h"

#include <algorithm>

#include "qel/rules/Rewards.h"
#include "qel/rules/strength/Strength.h"
#include "server/player/Deeds.h"
#include "server/player/Drops.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/player/StrengthOf.h"
#include "server/world/Count.h"

namespace PointWins {
namespace {

using Campaign::PointPlace;

constexpr int kNoChallengesLeft = 50702;

bool isElite(const PointPlace& point) { return point.map->type == StageType::kElite; }
Count getEliteChallenges(Record& player, const PointPlace& point) { return Count(player, "ElitePoint", point.id); }
int64_t getEnergyCost(const PointPlace& point) { return Campaign::recordOf(point)["CostEnergy"].asInt(); }

// How many of the wanted wins the player can pay for, and the error code if that is none.
struct Means {
  int64_t wins;
  int refusal;
};

// The scarcest means decides: of 10 wanted wins, 4 challenges and 38 energy at a cost of 12 allow
// 3. A limit that doesn't apply to the point is set to `wanted`, so it doesn't restrict. Missing
// challenges are reported before missing energy.
Means reckonMeans(Record& player, const PointPlace& point, int64_t wanted) {
  const int64_t cost = getEnergyCost(point);
  const int64_t byChallenges = isElite(point) ? getEliteChallenges(player, point).getLeft() : wanted;
  const int64_t byEnergy = cost > 0 ? Inventory::count(player, "IR_Power") / cost : wanted;
  if (byChallenges <= 0) return {0, kNoChallengesLeft};
  return {std::min({wanted, byChallenges, byEnergy}), byEnergy > 0 ? GS_SUCCESS : GS_TOO_LITTLE};
}

void chargeEnergy(Record& player, const PointPlace& point, int64_t count) {
  if (getEnergyCost(point) > 0) Inventory::take(player, "IR_Power", count * getEnergyCost(point));
}

ConsumeEffectCache getEffectsOf(const Record& player) {
  return strengthOf(player)->getEffectManager().getConsumeCache();
}

// Pays for one win. The player's effects change what a win brings, but not the further rewards in `besides`.
Value pay(Record& player, const PointPlace& point, const ConsumeEffectCache& effects, const Value& besides = {}) {
  const Value& record = Campaign::recordOf(point);
  const auto afterEffects = [&](std::string_view itemId, const Value& amount) {
    return effects.getStageProduce(point.id, itemId).applyToReward(amount.asInt());
  };
  const int64_t exp = afterEffects("IR_Exp", record["PlayerExp"]), gold = afterEffects("IR_Gold", record["Gold"]);
  Inventory::give(player, "IR_Exp", exp);
  Inventory::give(player, "IR_Gold", gold);
  Value drops = Drops::roll(player, {point.id, StageRules::getWord(point.map->type)});
  // The effects must be applied before the drops are merged with `besides`, since afterwards the
  // two could no longer be told apart.
  for (size_t i = 0; i < drops.size(); ++i)
    drops.edit(i).set("amount", afterEffects(drops[i]["code"].text(), drops[i]["amount"]));
  const Value items = Payout::give(player, Rewards::merge(Value::list({besides, drops})));
  return Value::map({{"playerExp", exp}, {"goldReward", gold}, {"itemRewards", items}});
}

// An elite win is noted under both deeds, so adding the two up would count it twice.
void noteWins(Record& player, const PointPlace& point, int64_t count) {
  Deeds::note(player, "stageWon", count, point.id);
  if (isElite(point)) Deeds::note(player, "eliteWon", count, point.id);
}

}  // namespace

int findRefusal(Record& player, const PointPlace& point) { return reckonMeans(player, point, 1).refusal; }

void requireMeans(Record& player, const PointPlace& point) {
  const int refusal = findRefusal(player, point);
  Parameters::require(refusal == GS_SUCCESS, refusal);
}

Value settle(Record& player, const PointPlace& point, int64_t begunAt, const Value& besides) {
  chargeEnergy(player, point, 1);
  if (isElite(point)) getEliteChallenges(player, point).useOnceSince(begunAt, kNoChallengesLeft);
  const Value paid = pay(player, point, getEffectsOf(player), besides);
  noteWins(player, point, 1);
  return paid;
}

// Works in rounds, each of which charges for all the wins it can afford and then pays them one by
// one. If 10 wins are wanted and the energy is enough for 6, the first round makes 6. Should their
// experience bring energy for 2 more, a second round follows. It stops when `times` is used up or
// the means run out.
void sweep(Record& player, const PointPlace& point, int64_t times, Value& wipes) {
  // Read once before the first round, so a new level on the way doesn't change what the later wins
  // bring.
  const ConsumeEffectCache effects = getEffectsOf(player);
  // The player may reach a new level on the way, which brings energy for more wins.
  for (int64_t count = 0; (count = reckonMeans(player, point, times).wins) > 0; times -= count) {
    chargeEnergy(player, point, count);
    if (isElite(point)) getEliteChallenges(player, point).use(count, kNoChallengesLeft);
    for (int64_t i = 0; i < count; ++i) wipes.add(pay(player, point, effects).set("pointId", point.id));
    noteWins(player, point, count);
  }
}

Value keepStars(Record& player, const PointPlace& point, int stars) {
  const Value& record = Campaign::recordOf(point);
  const int before = Campaign::getStars(player, point);
  // Stars only grow here, so the step up from 0 and the step to the full number each happen once,
  // and neither reward falls due again. With three conditions, going from 0 to 3 brings both
  // rewards, and from 1 to 2 brings none.
  if (stars <= before) return {};
  player.set(Campaign::pathOf(point) / "stars", stars);
  Value lists = Value::list();
  if (before == 0 && record["FirstReward"].isOn()) lists.add(Payout::listOf(record["FirstReward"]));
  if (stars == std::ssize(StageRules::getStarConditions(record)) && record["FullStarReward"].isOn())
    lists.add(Payout::listOf(record["FullStarReward"]));
  return Rewards::merge(lists);
}

}  // namespace PointWins
