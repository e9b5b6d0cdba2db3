/*
 * Prices and pays a won battle at a campaign point, and keeps the point's best stars.
 * `findRefusal` tests the means without spending them, `requireMeans` turns its answer into a
 * refusal of the request, and `settle` spends and pays. `keepStars` returns its rewards without
 * giving them, so that they can go into `settle` as `besides` and be paid together with the drops.
 */
#include "server/features/stage/PointWins.h"

#include "qel/rules/Rewards.h"
#include "server/player/Deeds.h"
#include "server/player/Drops.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/world/Count.h"

namespace PointWins {
namespace {

using Campaign::PointPlace;

constexpr int kNoChallengesLeft = 50702;

bool isElite(const PointPlace& point) { return point.map->type == StageType::kElite; }
Count getEliteChallenges(Record& player, const PointPlace& point) { return Count(player, "ElitePoint", point.id); }
int64_t getEnergyCost(const PointPlace& point) { return Campaign::recordOf(point)["CostEnergy"].asInt(); }

}  // namespace

int findRefusal(Record& player, const PointPlace& point) {
  // Challenges are judged before energy, so an elite point that lacks both answers
  // `kNoChallengesLeft`.
  if (isElite(point) && getEliteChallenges(player, point).getLeft() <= 0) return kNoChallengesLeft;
  return Inventory::count(player, "IR_Power") >= getEnergyCost(point) ? GS_SUCCESS : GS_TOO_LITTLE;
}

void requireMeans(Record& player, const PointPlace& point) {
  const int refusal = findRefusal(player, point);
  Parameters::require(refusal == GS_SUCCESS, refusal);
}

Value settle(Record& player, const PointPlace& point, const Value& besides) {
  const Value& record = Campaign::recordOf(point);
  if (getEnergyCost(point) > 0) Inventory::take(player, "IR_Power", getEnergyCost(point));
  if (isElite(point)) getEliteChallenges(player, point).use(1, kNoChallengesLeft);
  Inventory::give(player, "IR_Exp", record["PlayerExp"].asInt());
  Inventory::give(player, "IR_Gold", record["Gold"].asInt());
  const Value drops = Drops::roll(player, {point.id, StageRules::getWord(point.map->type)});
  const Value items = Payout::give(player, Rewards::merge(Value::list({besides, drops})));
  Deeds::note(player, "stageWon", 1, point.id);
  if (isElite(point)) Deeds::note(player, "eliteWon", 1, point.id);
  return Value::map({{"playerExp", record["PlayerExp"]}, {"goldReward", record["Gold"]}, {"itemRewards", items}});
}

Value keepStars(Record& player, const PointPlace& point, int stars) {
  const Value& record = Campaign::recordOf(point);
  const int before = Campaign::getStars(player, point);
  // Equal or fewer stars change nothing, so neither reward below comes twice.
  if (stars <= before) return {};
  player.set(Campaign::pathOf(point) / "stars", stars);
  Value lists = Value::list();
  // A first win with full stars adds both rewards; going from 1 star to 3 of 3 adds the second
  // alone.
  if (before == 0 && record["FirstReward"].isOn()) lists.add(Payout::listOf(record["FirstReward"]));
  if (stars == std::ssize(StageRules::getStarConditions(record)) && record["FullStarReward"].isOn())
    lists.add(Payout::listOf(record["FullStarReward"]));
  return Rewards::merge(lists);
}

}  // namespace PointWins
