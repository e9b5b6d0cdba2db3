// Two events in which players draw heroes: the rate-up and the hero box.

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/Rewards.h"
#include "server/features/events/activity/Activities.h"
#include "server/features/trade/recruit/DrawUrn.h"
#include "server/features/trade/recruit/Draws.h"
#include "server/player/Payout.h"

namespace {

// Bounds the position in a request. requireEventCard() still refuses one at which the event has no
// pool.
constexpr int64_t kMostEventPositions = 99;

// Tickets are used until the player switches that off.
void beginRateUp(RunningActivity& event) {
  event.set("useLimitUpRecruitCoupon", true);
  Draws::grantDailyDraw(event);
}

// Checks the room before it charges, then draws, and saves the counters in the run before it hands
// out the prizes.
Value drawRateUp(Call& call, RunningActivity& event) {
  const int64_t position = call.integer("drawCardType", 0, kMostEventPositions);
  const Value& card = Draws::requireEventCard(event, position);
  Draws::requireAllowed(call.player, card);
  Draws::payInEvent(event, position,
                    event.get("useLimitUpRecruitCoupon").isOn() ? Draws::Coupons::kToppedUp : Draws::Coupons::kUnused);
  const int64_t every = DataReader::getConfigValue("DrawCard_UP_Bottom").asInt();
  // Without a saved countdown, the player starts with the full `every` draws to go.
  DrawUrn::Luck luck{event.get("drawTimes").asInt(), event.get("upNextSSRTime").asInt(every)};
  // The heroes in `ShowSpecial` serve twice: as the guaranteed ones and, since the last flag is
  // on, as the featured half of the top prizes.
  const Value drawn = DrawUrn(card, {every, event.getSetting("ShowSpecial"), true}).drawAll(luck);
  // The boxes are measured by this number too, so a change to how draws are counted also moves the
  // boxes.
  event.set("drawTimes", luck.drawn);
  event.set("upNextSSRTime", luck.untilTopHero);
  return Draws::give(call.player, card, drawn);
}

bool isRateUpBoxReached(const RunningActivity& event, const Value& box) {
  // Opening a box spends no draws: 30 draws reach a box for 10 and one for 30 alike.
  return event.get("drawTimes").asInt() >= box["Amount"].asInt();
}

// Taken boxes are remembered by their index in `AmountReward`. If that list were reordered during
// a run, other boxes would count as taken.
bool isRateUpBoxTaken(const RunningActivity& event, size_t index) {
  const Value taken = event.get("obtainedExtraRewards");
  return std::ranges::count(taken.items(), Value(index)) > 0;
}

Value openRateUpBox(Call& call, RunningActivity& event) {
  const Value boxes = event.getSetting("AmountReward");
  // The upper bound keeps the index inside the list: with 4 boxes, the highest is 3.
  const auto index = static_cast<size_t>(call.integer("index", 0, static_cast<int64_t>(boxes.size()) - 1));
  call.require(isRateUpBoxReached(event, boxes[index]), GS_NOT_DONE);
  call.require(!isRateUpBoxTaken(event, index), GS_TAKEN_ALREADY);
  event.set("obtainedExtraRewards", Value(event.get("obtainedExtraRewards")).add(index));
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, boxes[index]["Reward"])}});
}

// Uses the same two tests as openRateUpBox(), so a box that was opened isn't listed again. Several
// rewards are merged into one list.
Value listRateUpBoxesLeft(RunningActivity& event) {
  const Value boxes = event.getSetting("AmountReward");
  Value lists = Value::list();
  for (size_t i = 0; i < boxes.size(); ++i)
    if (isRateUpBoxReached(event, boxes[i]) && !isRateUpBoxTaken(event, i))
      lists.add(Payout::listOf(boxes[i]["Reward"]));
  return Rewards::merge(lists);
}

Value switchRateUpCoupons(Call& call, RunningActivity& event) {
  // Refuses a missing value or one of another kind, so that the setting stays a flag.
  call.require(call["isUseLimitUpRecruitCoupon"].getKind() == Value::Kind::kFlag);
  event.set("useLimitUpRecruitCoupon", call["isUseLimitUpRecruitCoupon"]);
  return {};
}

Value drawHeroBox(Call& call, RunningActivity& event) {
  const int64_t position = call.integer("drawCardType", 0, kMostEventPositions);
  const Value& card = Draws::requireEventCard(event, position);
  call.require(call.player["vipLevel"].asInt() >= event.getSetting("vip").asInt(), GS_NOT_OPEN);
  Draws::payInEvent(event, position, Draws::Coupons::kToppedUp);
  // These counters last for one request and aren't saved. With the empty guarantee, `every` is 0
  // and the countdown is never touched.
  DrawUrn::Luck luck;
  return Draws::give(call.player, card, DrawUrn(card, {}).drawAll(luck));
}

}  // namespace

// Only the rate-up has a handler for the end, since the hero box keeps nothing here that could be
// left untaken.
extern const Operations kRateUpOperations = Operations()
                                                .on(Activities::kBegin, "TIMELIMITUP", beginRateUp)
                                                .on(Activities::kNewDay, "TIMELIMITUP", Draws::grantDailyDraw)
                                                .on(Activities::kEnd, "TIMELIMITUP", listRateUpBoxesLeft)
                                                .on(Activities::kAct, "TIMELIMITUP:101", drawRateUp)
                                                .on(Activities::kAct, "TIMELIMITUP:102", openRateUpBox)
                                                .on(Activities::kAct, "TIMELIMITUP:103", switchRateUpCoupons)
                                                .on(Activities::kBegin, "SOULBOX", Draws::grantDailyDraw)
                                                .on(Activities::kNewDay, "SOULBOX", Draws::grantDailyDraw)
                                                .on(Activities::kAct, "SOULBOX:101", drawHeroBox);
