// After whole days away, a player may take back some of what they have missed. The offer lies in "recoverInfo", which
// is set as a whole.

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/Rewards.h"
#include "qel/rules/shop/ShopRules.h"
#include "server/core/Call.h"
#include "server/core/GameServer.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/player/Shares.h"
#include "server/world/Calendar.h"
#include "server/world/Townsfolk.h"

namespace {

// Describes one way to take a resource back. With an amount of 100, 3 days, a share of 0.5 and 20
// diamonds a day, it offers 100 * 3 * 0.5 = 150 for 60 diamonds. The cast drops any fraction. A
// cost of 0 makes the way free.
Value makeWay(const Value& resource, int64_t days, int64_t diamondsPerDay) {
  const double share = DataReader::getConfigValue("ResourceRecovery_Share").asNumber();
  return Value::map(
      {{"positionId", resource["Id"]},
       {"amount", static_cast<int64_t>(resource["Amount"].asNumber() * static_cast<double>(days) * share)},
       {"percent", share},
       {"cost", diamondsPerDay * days},
       {"status", StageStatus::kUnreceived}});
}

// Replaces any earlier offer, including ways that were not yet taken. Days beyond
// "ResourceRecovery_MostDays" are not made up for.
void offerRecovery(Record& player, int64_t daysAway) {
  const int64_t days = std::min(daysAway, DataReader::getConfigValue("ResourceRecovery_MostDays").asInt());
  Value supplies = Value::map();
  for (const auto& [id, resource] : DataReader::getDataTable("ResourceRecovery").entries()) {
    // The order matters: takeWays knows a way by its place in the list, so the free one must come
    // first and the paid one second.
    supplies.edit(id).add(makeWay(resource, days, 0));
    if (resource["Cost"].isOn()) supplies.edit(id).add(makeWay(resource, days, resource["Cost"].asInt()));
  }
  // The offer lasts until the current day ends.
  const int64_t endTime = Calendar::now(player.getServer(), "Day").end;
  player.set("recoverInfo", Value::map({{"afkDays", days}, {"endTime", endTime}, {"supplies", supplies}}));
}

// A player who stays online has visited on each of these days, even without a login.
void noteVisit(Record& player) {
  GameServer& server = player.getServer();
  if (Townsfolk::isOne(player.getId())) return;
  const Ref<Record> visit = server.getStore().findOrMake("lastVisit", player.getId());
  // The stored end of the day lets calls after the first of a day stop here.
  if (server.now() < (*visit)["dayEnd"].asInt()) return;
  const CalendarPhase today = Calendar::now(server, "Day");
  // Counts the whole days between two visits: last seen on day 10 and back on day 13 gives 13 - 10
  // - 1 = 2. Without an earlier visit the default makes it -1, so a new player gets no offer. It
  // has to be computed before "day" is overwritten.
  const int64_t daysAway = today.run - (*visit)["day"].asInt(today.run) - 1;
  visit->set("day", today.run);
  visit->set("dayEnd", today.end);
  if (daysAway > 0) offerRecovery(player, daysAway);
}

// Gives the player what `isWanted` picks from the offer, and charges its price. Refuses the request if nothing is
// picked that is still open, or if the player can't pay for all of it.
Value takeWays(Call& call, const Callback<bool(std::string_view resourceId, StageGetType way)>& isWanted) {
  const Value offer = call.player["recoverInfo"];
  call.require(call.server.now() < offer["endTime"].asInt(), ShopRules::kOfferIsOver);
  // Changes go into `after` while the loop reads `offer`, and the result is stored in one piece at
  // the end.
  Value after = offer, rewards = Value::list();
  for (const auto& [id, ways] : offer["supplies"].entries()) {
    const Value& item = DataReader::getDataByNameIdAndKey("ResourceRecovery", id, "RewardItem");
    // A resource without a reward item in the tables is skipped, so nothing is charged for it.
    for (size_t i = 0; item && i < ways.size(); ++i) {
      // Places count from 0 and ways from 1, so place 0 is way 1, the free one.
      if (ways[i]["status"] != StageStatus::kUnreceived || !isWanted(id, static_cast<StageGetType>(i + 1))) continue;
      if (ways[i]["cost"].isOn()) Payout::charge(call.player, Payout::one("IR_Diamond", ways[i]["cost"].asInt()));
      after.edit("supplies").edit(id).edit(i).set("status", StageStatus::kReceived);
      rewards.add(Payout::one(item, ways[i]["amount"].asInt()));
    }
  }
  // No rewards means that each wanted way was taken before or isn't in the offer.
  call.require(!rewards.empty(), GS_TAKEN_ALREADY);
  call.player.set("recoverInfo", after);
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, Rewards::merge(rewards))}});
}

Value recoverOneWay(Call& call) {
  const Value& resource = call.record("ResourceRecovery", "positionId");
  // Way 2 is accepted just for resources with a cost, matching the ways that offerRecovery makes.
  const auto wanted = static_cast<StageGetType>(call.integer("way", 1, resource["Cost"].isOn() ? 2 : 1));
  return takeWays(call,
                  [&](std::string_view id, StageGetType way) { return id == resource["Id"].text() && way == wanted; });
}

// With "isGetAll" both the free and the paid ways are taken, so one request can charge for many
// resources. Without it the paid ways stay open.
Value recoverAll(Call& call) {
  const bool paysToo = call["isGetAll"].isOn();
  return takeWays(call,
                  [paysToo](std::string_view, StageGetType way) { return paysToo || way == StageGetType::kFree; });
}

// Makes the same offer as a real absence of "daysAway" days, with the same upper limit on days.
void letVeteranReturn(Record& veteran) {
  offerRecovery(veteran, DataReader::getConfigValue("Shop_Veteran")["daysAway"].asInt());
}

}  // namespace

extern const Operations kRecoveryOperations = Operations()
                                                  .on(42205, recoverOneWay)
                                                  .on(42206, recoverAll)
                                                  .on(Players::kCatchUp, noteVisit)
                                                  .on(Shares::kVeteran, "recovery", Shares::kEvents, letVeteranReturn);
