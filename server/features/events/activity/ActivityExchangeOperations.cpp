#include "server/features/events/activity/ActivityExchanges.h"
#include "server/player/Conditions.h"
#include "server/player/Payout.h"

namespace {

constexpr int64_t kMostExchangesAtOnce = 999;

void stockExchanges(RunningActivity& activity) {
  for (const Value& row : Activities::getRowsOf("ActivityExchange", activity.getRealId()).items()) {
    const Value isReminding = activity.get({"exchangeList", row["Id"].text(), "isReminding"}).asFlag(true);
    activity.set({"exchangeList", row["Id"].text()},
                 Value::map({{"amount", row["Times"]}, {"isReminding", isReminding}}));
  }
}

void restockDailyExchanges(RunningActivity& activity) {
  if (activity.getRow()["DailyReset"].isOn()) stockExchanges(activity);
}

const Value& requireExchange(Call& call, const RunningActivity& activity) {
  const Value& row = call.record("ActivityExchange", "exchangeId");
  call.require(row["Activity"].text() == activity.getRealId());
  return row;
}

Value switchReminder(Call& call, RunningActivity& activity) {
  const RecordPath place{"exchangeList", requireExchange(call, activity)["Id"].text(), "isReminding"};
  activity.set(place, !activity.get(place).isOn());
  return {};
}

}  // namespace

Value ActivityExchanges::exchange(Call& call, RunningActivity& activity) {
  const Value& row = requireExchange(call, activity);
  const int64_t times = call["exchangeAmount"] ? call.integer("exchangeAmount", 1, kMostExchangesAtOnce) : 1;
  const RecordPath left{"exchangeList", row["Id"].text(), "amount"};
  call.require(Conditions::areMet(call.player, row["ClientCondition"]), GS_NOT_OPEN);
  call.require(activity.get(left).asInt() >= times, GS_NONE_LEFT);
  Payout::charge(call.player, row["Cost"], times);
  activity.add(left, -times);
  const Value goods = Payout::times(row["Target"], static_cast<double>(times));
  return Value::map({{"reward", Payout::giveOrRefuse(call.player, goods)}});
}

extern const Operations kActivityExchangeOperations =
    Operations()
        .on(Activities::kBegin, stockExchanges)
        .on(Activities::kNewDay, restockDailyExchanges)
        .on(Activities::kAct, "EXCHANGE:101", ActivityExchanges::exchange)
        .on(Activities::kAct, "EXCHANGE:102", switchReminder);
