/*
 * Holds the steps around a draw, namely checking, paying and handing out, while the callers choose
 * the prizes. requireAllowed() belongs before payment, so that a refusal costs nothing.
 * payInEvent() takes a free draw or the price, and give() hands over what was drawn. The free
 * draws of an event lie in its run under "drawCounters", by the position of the pool.
 */
#include "server/features/trade/recruit/Draws.h"

#include "database/DataReader.h"
#include "server/features/events/activity/RunningActivity.h"
#include "server/features/heroes/equip/Equips.h"
#include "server/features/heroes/imprint/Imprints.h"
#include "server/player/Conditions.h"
#include "server/player/Deeds.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"

namespace {

constexpr int64_t kMostDrawsWithoutFeature = 10;

Value giveDrawn(Record& player, Value reward) {
  const Value came = Payout::giveOrRefuse(player, reward)[0];
  if (came["code"] == reward["code"]) return reward;
  return reward.set("sourceType", reward["type"]).set("targetItemId", came["code"]).set("amount", came["amount"]);
}

}  // namespace

void Draws::requireAllowed(const Record& player, const Value& card) {
  const int64_t number = card["Number"].asInt();
  const std::string_view type = card["DrawCardType"].text();
  if (number > kMostDrawsWithoutFeature) Conditions::requireUnlocked(player, DrawRules::kFifty);
  // Each draw counts as one place, so ten draws of equipment need ten free places, whatever they
  // bring.
  if (type == RecruitPoolType::kEquip) Parameters::require(Equips::getRoom(player) >= number, GS_BAG_FULL);
  if (type == RecruitPoolType::kSignet) Parameters::require(Imprints::getRoom(player) >= number, GS_BAG_FULL);
}

Value Draws::give(Record& player, const Value& card, const Value& drawn) {
  Value rewards = Value::list();
  for (const Value& reward : drawn.items()) rewards.add(giveDrawn(player, reward));
  // The card's fixed reward is paid once for each draw: ten drawn entries bring it ten times.
  Payout::give(player, Payout::times(card["NormalReward"], static_cast<double>(drawn.size())));
  Deeds::note(player, "drawn", static_cast<int64_t>(drawn.size()), card["DrawCardType"].text());
  return Value::map({{"rewards", rewards}});
}

const Value& Draws::requireEventCard(const RunningActivity& event, int64_t position) {
  const Value id = event.getSetting("drawCardId")[position];
  // A position at which the setting has no text is refused, so callers can pass on a position from
  // a request.
  Parameters::require(id.isText());
  return DataReader::requireRecordById("DrawCard", id);
}

// Sets the counter to 1 instead of adding, so that unused days don't pile up. The 0 in the path is
// the position under which payInEvent() looks.
void Draws::grantDailyDraw(RunningActivity& event) { event.set("drawCounters.0.freeTimes.value", 1); }

void Draws::payInEvent(RunningActivity& event, int64_t position, Coupons coupons) {
  const Value& card = requireEventCard(event, position);
  const std::string key = std::to_string(position);
  const RecordPath freeTimes{"drawCounters", key, "freeTimes", "value"};
  const DrawStanding standing{.freeTimes = event.get(freeTimes).asInt(),
                              .coupons = Inventory::count(event.player, card["Coupon"].text()),
                              .usesCoupons = coupons != Coupons::kUnused};
  const DrawPrice price = DrawRules::getPrice(card, standing);
  // A free draw only lowers the counter. Otherwise kUnused and kWholeOnly both pay the plain
  // price, and differ only in the `usesCoupons` with which it was worked out.
  if (price.isFree())
    event.add(freeTimes, -1);
  else
    Payout::charge(event.player,
                   coupons == Coupons::kToppedUp ? DrawRules::getToppedUpCosts(card, standing) : price.toCosts());
}
