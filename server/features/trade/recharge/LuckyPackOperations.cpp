/*
 * Sells luck in the packs of "LuckyPack" and shows their rounds in the event. A purchase goes from
 * `orderLuck` to an order, whose check tests the sale and the room, and whose delivery adds the
 * luck and gives the option's reward. The rounds' state is kept by `LuckyRound`, which is made
 * afresh for each use. The draw comes when the calendar ends a waiting phase, or when somebody
 * looks at a pack that is already on show.
 */
#include "database/DataReader.h"
#include "qel/rules/PaymentRules.h"
#include "server/features/events/activity/Activities.h"
#include "server/features/trade/recharge/LuckyRound.h"
#include "server/features/trade/recharge/Orders.h"
#include "server/player/Payout.h"
#include "server/world/Calendar.h"

namespace {

const Value& luckyPackOf(const Orders::Order& order) {
  return DataReader::requireRecordById("LuckyPack", order.goodsId);
}

void showLuckyPacks(RunningActivity& event) {
  GameServer& server = event.player.getServer();
  Value packs = Value::map();
  for (const auto& [id, pack] : DataReader::getDataTable("LuckyPack").entries()) {
    LuckyRound round(server, pack);
    // A store that was made after the time of the draw hasn't settled the draw, so it comes now.
    if (Calendar::now(server, id).name == "show") round.draw();
    packs.set(id, round.describeFor(event.player.getId()));
  }
  event.set("packs", packs);
}

Value orderLuck(Call& call, RunningActivity&) {
  const Value& pack = call.record("LuckyPack", "packId");
  // The option is looked up again by this id in the check and at delivery, so it has to belong to
  // the pack.
  call.require(pack["PayOption"].has(call.text("payId")));
  return Orders::place(call.player, {"LUCKYPACK", call.text("payId"), pack["Id"].asText()});
}

void requireRoomForLuck(Record& player, const Orders::Order& order) {
  const Value& pack = luckyPackOf(order);
  const LuckyRound round(player.getServer(), pack);
  Parameters::require(round.isOnSale(), GS_WRONG_TIME);
  // Luck that just fills the room is accepted: with 30 left, an option of 30 passes and one of 50
  // is refused. The limit is tested here because `addLuck` adds whatever it is given.
  Parameters::require(pack["PayOption"][order.payId]["luck"].asInt() <= round.getRoom(), PaymentRules::kPackFull);
}

Value deliverLuck(Record& player, const Orders::Order& order) {
  const Value& option = luckyPackOf(order)["PayOption"][order.payId];
  LuckyRound(player.getServer(), luckyPackOf(order)).addLuck(player.getId(), option["luck"].asInt());
  // The purchase has moved the total and the player's own share, so the events are described anew,
  // after `addLuck`.
  for (RunningActivity& event : Activities::findByType(player, "LUCKYPACK")) showLuckyPacks(event);
  return Payout::give(player, option["Reward"]);
}

void drawLuckyPacks(GameServer& server, const CalendarPhase& ended) {
  if (ended.name != "wait") return;
  // Looks through all packs for those on show from the moment the phase ended. A pack that is met
  // again in a later call keeps its winner, since `draw` returns once there is one.
  for (const auto& [id, pack] : DataReader::getDataTable("LuckyPack").entries())
    if (Calendar::at(id, ended.end).name == "show") LuckyRound(server, pack).draw();
}

}  // namespace

extern const Operations kLuckyPackOperations = Operations()
                                                   .on(Activities::kBegin, "LUCKYPACK", showLuckyPacks)
                                                   .on(Activities::kRefresh, "LUCKYPACK", showLuckyPacks)
                                                   .on(Activities::kAct, "LUCKYPACK:101", orderLuck)
                                                   .on(Orders::kCheck, "LUCKYPACK", requireRoomForLuck)
                                                   .on(Orders::kDeliver, "LUCKYPACK", deliverLuck)
                                                   .on(Calendar::kPhaseEnd, "LuckyPack1", drawLuckyPacks)
                                                   .on(Calendar::kPhaseEnd, "LuckyPack2", drawLuckyPacks)
                                                   .on(Calendar::kPhaseEnd, "LuckyPack3", drawLuckyPacks);
