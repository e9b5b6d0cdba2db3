#pragma once

#include "engine/stage/Scheduler.h"
#include "qel/base/server/Request.h"
#include "qel/gameplay/trade/payment/PayOffOrder.h"
#include "vosk/Actor.h"

class DevelopSystem;
class PayOffService;
class Sdk;
class SystemKeeper;

// Has orders paid, one at a time. The payment is a stand-in that says so and takes play money.
//
//   if (!_payOff->canPayOff()) return;
//   _service->requestBuy(params, true, _payOff->thenPay(whileAlive([this](const Value& rewards) { ... })));
class PayOffSystem : public Actor {
 public:
  // Whether that record of "Pay" is sold on this kind of device.
  static bool isMatchedPlatform(std::string_view payId);
  // In the player's region; nothing without such a record.
  static std::optional<double> getLocalPrice(std::string_view payId);
  // With its currency: "USD 4.99", "1,220円".
  static std::string formatPrice(double price) { return formatPrice(price, "NativeCurrency"); }
  // Inside a text with the parameters `price` and `code`.
  static std::string formatPrice(double price, std::string_view textKey);
  // A sum of pocket money in the player's region: at one rate, but never below a price that it can pay, nor up to one
  // that it can't.
  static double toLocalMoney(int64_t cents);
  static std::string describePrice(std::string_view payId) { return formatPrice(getLocalPrice(payId).value_or(0)); }

  // The feature is unlocked and not switched off.
  bool isOpen() const;
  bool canPayOff() const;
  // Takes the answer that placed the order. Calls back once, with {`message`: "success" or "failed", `response`: the
  // push}; after a success the player's data are up to date, and `response.data.data.rewards` is what came.
  void processOrder(const Response& response, std::string_view note, Callback<void(const Value& outcome)> callback);
  // The same as the callback of the request that places the order; only a delivery is told.
  ResponseCallback thenPay(Callback<void(const Value& rewards)> onDelivered);
  // The same for goods that are shown when they come; `event` is then told.
  ResponseCallback thenPayAndTell(EventType event);
  // Not during a battle.
  void showDelivered(const Value& rewards);

  void listenPush() override;

 protected:
  void userInject() override;
  void onDispose() override;

 private:
  void askPlayer(const Value& order, Callback<void(bool agreed)> answer);
  void onPaid(const std::string& orderId, bool isPaid);
  void onPush(std::string_view message, const Value& push);
  // False when nobody waits for that order.
  bool finish(const std::string& orderId, std::string_view message, const Value& push = {});

  Inject<DevelopSystem> _developSystem{this};
  Inject<PayOffService> _service{this};
  Inject<Sdk> _sdk{this};
  Inject<SystemKeeper> _systemKeeper{this};
  PayOffOrderList _orders;
  DelayHandle _patience;
  // To the payment that is under way.
  bool _hasAgreed = false;
};
