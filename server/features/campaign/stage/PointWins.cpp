#include "server/features/campaign/stage/PointWins.h"

#include <algorithm>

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

int64_t countAffordable(Record& player, const PointPlace& point, int64_t most) {
  if (isElite(point)) most = std::min(most, getEliteChallenges(player, point).getLeft());
  return getEnergyCost(point) > 0 ? std::min(most, Inventory::count(player, "IR_Power") / getEnergyCost(point)) : most;
}

void charge(Record& player, const PointPlace& point, int64_t count) {
  if (getEnergyCost(point) > 0) Inventory::take(player, "IR_Power", count * getEnergyCost(point));
  if (isElite(point)) getEliteChallenges(player, point).use(count, kNoChallengesLeft);
}

Value pay(Record& player, const PointPlace& point, const Value& besides = {}) {
  const Value& record = Campaign::recordOf(point);
  Inventory::give(player, "IR_Exp", record["PlayerExp"].asInt());
  Inventory::give(player, "IR_Gold", record["Gold"].asInt());
  const Value drops = Drops::roll(player, {point.id, StageRules::getWord(point.map->type)});
  const Value items = Payout::give(player, Rewards::merge(Value::list({besides, drops})));
  return Value::map({{"playerExp", record["PlayerExp"]}, {"goldReward", record["Gold"]}, {"itemRewards", items}});
}

void noteWins(Record& player, const PointPlace& point, int64_t count) {
  Deeds::note(player, "stageWon", count, point.id);
  if (isElite(point)) Deeds::note(player, "eliteWon", count, point.id);
}

}  // namespace

int findRefusal(Record& player, const PointPlace& point) {
  if (isElite(point) && getEliteChallenges(player, point).getLeft() <= 0) return kNoChallengesLeft;
  return Inventory::count(player, "IR_Power") >= getEnergyCost(point) ? GS_SUCCESS : GS_TOO_LITTLE;
}

void requireMeans(Record& player, const PointPlace& point) {
  const int refusal = findRefusal(player, point);
  Parameters::require(refusal == GS_SUCCESS, refusal);
}

Value settle(Record& player, const PointPlace& point, const Value& besides) {
  charge(player, point, 1);
  const Value paid = pay(player, point, besides);
  noteWins(player, point, 1);
  return paid;
}

void sweep(Record& player, const PointPlace& point, int64_t times, Value& wipes) {
  // A level reached on the way may bring the energy for more.
  for (int64_t count = 0; (count = countAffordable(player, point, times)) > 0; times -= count) {
    charge(player, point, count);
    for (int64_t i = 0; i < count; ++i) wipes.add(pay(player, point).set("pointId", point.id));
    noteWins(player, point, count);
  }
}

Value keepStars(Record& player, const PointPlace& point, int stars) {
  const Value& record = Campaign::recordOf(point);
  const int before = Campaign::getStars(player, point);
  if (stars <= before) return {};
  player.set(Campaign::pathOf(point) / "stars", stars);
  Value lists = Value::list();
  if (before == 0 && record["FirstReward"].isOn()) lists.add(Payout::listOf(record["FirstReward"]));
  if (stars == std::ssize(StageRules::getStarConditions(record)) && record["FullStarReward"].isOn())
    lists.add(Payout::listOf(record["FullStarReward"]));
  return Rewards::merge(lists);
}

}  // namespace PointWins
