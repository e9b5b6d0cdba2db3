// The requests of `ActivitySystem`.

#include "qel/assets/widgets/RedPoint.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/events/activity/service/ActivityService.h"
#include "qel/gameplay/trade/payment/PayOffSystem.h"
#include "vosk/Injector.h"

namespace {

// Builds the address of an event. `childId` is only set for a child, so the address of a top-level
// event lacks that key.
Value nameActivity(std::string_view id, std::string_view childId = {}) {
  Value target = Value::map({{"activityId", id}});
  if (!childId.empty()) target.set("childId", childId);
  return target;
}

}  // namespace

// Every action passes through here. The server gets the address with the action nested under
// `params`. Listeners get both merged in one flat `param`: {`doActivityType`: 101} for event
// `Festival` becomes {`doActivityType`: 101, `activityId`: `Festival`}.
void ActivitySystem::act(Value target, const Value& params, ResponseCallback onDone, ResponseCallback onRefused,
                         bool showsWaiting) {
  Value param = params;
  // On equal keys the address replaces what the caller put into `params`.
  for (const auto& [key, value] : target.entries()) param.set(key, value);
  auto onAnswer = [this, param, onDone, onRefused](const Response& response) {
    // A refusal ends here, so neither of the events below is dispatched for it.
    if (!response.isSuccess()) return onRefused(response);
    // Runs before the events, so listeners already find what the caller changed in `onDone`.
    onDone(response);
    const Value answer = Value::map({{"resCode", response.resCode}, {"data", response.data}});
    dispatch(Event(EVT_ACTIVITY_DOACTIVITY_SUCC, Value::map({{"response", answer}, {"param", param}})));
    dispatch(Event(EVT_REDPOINT_REFRESH));
  };
  _service->requestAct(target.set("params", params), showsWaiting, whileAlive(onAnswer));
}

// Unlike `act`, this drops a refusal: the caller isn't called back, so nothing may wait for
// `onDone` alone.
void ActivitySystem::refresh(const Value& target, ResponseCallback onDone, bool showsWaiting) {
  _service->requestRefresh(target, showsWaiting, whileAlive([this, target, onDone](const Response& response) {
                             if (!response.isSuccess()) return;
                             onDone(response);
                             // Carries the address, so a listener can tell which event or child
                             // has new data.
                             dispatch(Event(EVT_ACTIVITY_REQUESTBYID_SUCC, target));
                           }));
}

void ActivitySystem::requestDoActivity(std::string_view id, const Value& params, ResponseCallback onDone,
                                       ResponseCallback onRefused, bool showsWaiting) {
  act(nameActivity(id), params, std::move(onDone), std::move(onRefused), showsWaiting);
}

void ActivitySystem::requestDoChildActivity(std::string_view id, std::string_view childId, const Value& params,
                                            ResponseCallback onDone, ResponseCallback onRefused) {
  act(nameActivity(id, childId), params, std::move(onDone), std::move(onRefused), true);
}

// A child is addressed through its parent. For child `b` of event `a` the request has `activityId`
// `a` and `childId` `b`; sending `b` as the `activityId` would name a top-level event.
void ActivitySystem::requestDoActivity(const BaseActivity& activity, const Value& params, ResponseCallback onDone) {
  if (activity.getParentId().empty()) return requestDoActivity(activity.getId(), params, std::move(onDone));
  requestDoChildActivity(activity.getParentId(), activity.getId(), params, std::move(onDone));
}

void ActivitySystem::requestActicityById(std::string_view id, ResponseCallback onDone, bool showsWaiting) {
  refresh(nameActivity(id), std::move(onDone), showsWaiting);
}

void ActivitySystem::requestChildActivityById(std::string_view id, std::string_view childId, ResponseCallback onDone,
                                              bool showsWaiting) {
  refresh(nameActivity(id, childId), std::move(onDone), showsWaiting);
}

void ActivitySystem::requestActivityExtraData() {
  _service->requestAll(false, onSuccess([this] { dispatch(Event(EVT_ACTIVITY_REFRESH)); }));
}

// If payment isn't possible now, no order is placed and `onDone` never runs. Otherwise the
// callback made by `thenPay` is the action's `onDone`, so payment starts only once the server has
// accepted the order.
void ActivitySystem::requestActivityPayOff(std::string_view id, const Value& params, ResponseCallback onDone) {
  const Ref<PayOffSystem> payOff = getInjector()->getInstance<PayOffSystem>();
  if (!payOff->canPayOff()) return;
  // The callback holds the payment system weakly, so a pending payment doesn't keep it alive.
  requestDoActivity(id, params,
                    payOff->thenPay([payOff = WeakRef<PayOffSystem>(payOff.get()), onDone](const Value& rewards) {
                      // This response is built here and has only `rewards` in its data. Callers
                      // can't read other fields of the server's answer from it.
                      onDone(Response{.data = Value::map({{"rewards", rewards}})});
                      if (payOff) payOff->showDelivered(rewards);
                    }));
}

// The event is dispatched after the delivery, not when the order is placed, because it hangs on
// the `onDone` of `requestActivityPayOff`.
void ActivitySystem::requestTimeLimitGiftBuy(std::string_view id, std::string_view giftId, const Value& params) {
  requestActivityPayOff(id, Value(params).set("giftId", giftId),
                        onSuccess([this] { dispatch(Event(EVT_ACTIVITY_GIFTLIMITGIFT_DOACTIVITY_SUCC)); }));
}

void ActivitySystem::requestShoppingCart(std::string_view id, std::string_view goodsId, int operation) {
  requestDoActivity(id, Value::map({{"doActivityType", 104}, {"goodsId", goodsId}, {"type", operation}}));
}

// Without a live event of this type nothing is sent, and `onDone` isn't called.
void ActivitySystem::actInDeepSea(const Value& params, Callback<void()> onDone) {
  if (const BaseActivity* activity = findLive("DEEPSEA")) requestDoActivity(*activity, params, onSuccess(onDone));
}

void ActivitySystem::requestStartDeepSea(Callback<void()> onDone) {
  actInDeepSea(Value::map({{"doActivityType", 101}}), std::move(onDone));
}

void ActivitySystem::requestBuyDeepSeaTimes(int count, Callback<void()> onDone) {
  actInDeepSea(Value::map({{"doActivityType", 103}, {"count", count}}), std::move(onDone));
}
