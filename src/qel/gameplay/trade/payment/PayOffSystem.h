#pragma once

#include "engine/stage/Scheduler.h"
#include "qel/base/server/Request.h"
#include "qel/gameplay/trade/payment/PayOffOrder.h"
#include "vosk/Actor.h"

class DevelopSystem;
class PayOffService;
class Sdk;
class SystemKeeper;

// Lets the player pay for orders, one at a time. No real money is taken: the payment is a stand-in that takes play
// money from the player's purse, and says so.
//
//   if (!_payOff->canPayOff()) return;
//   _service->requestBuy(params, true, _payOff->thenPay(whileAlive([this](const Value& rewards) { ... })));
class PayOffSystem : public Actor {
 public:
  // True if this record of "Pay" is sold on this kind of device.
  static bool isMatchedPlatform(std::string_view payId);
  // Returns the price in the player's region, or `std::nullopt` if there is no such record of "Pay".
  static std::optional<double> getLocalPrice(std::string_view payId);
  // Returns a price with its currency: "USD 4.99" or "1,220円".
  static std::string formatPrice(double price) { return formatPrice(price, "NativeCurrency"); }
  // Puts the price into a text that has the parameters `price` and `code`.
  static std::string formatPrice(double price, std::string_view textKey);
  // Returns a sum of play money in the currency of the player's region. The result always agrees with the prices there:
  // it reaches those that the sum can pay, and stays below all others.
  static double toLocalMoney(int64_t cents);
  static std::string describePrice(std::string_view payId) { return formatPrice(getLocalPrice(payId).value_or(0)); }

  // True if the feature is unlocked and no switch closes it.
  bool isOpen() const;
  // True if the player can place an order now: payments are open, and no other order waits to be paid.
  bool canPayOff() const;
  // Has an order paid. `response` is the answer to the request that has placed it. Calls back once, with {`message`:
  // "success" or "failed", `response`: the push}. After a success the player's data are up to date, and
  // `response.data.data.rewards` has what was delivered. "failed" also comes if the server says nothing for some time
  // after the payment.
  void processOrder(const Response& response, std::string_view note, Callback<void(const Value& outcome)> callback);
  // Returns a callback for the request that places an order. It has the order paid and calls `onDelivered`, but only if
  // the goods were delivered.
  ResponseCallback thenPay(Callback<void(const Value& rewards)> onDelivered);
  // Like `thenPay`, but shows the delivered rewards, and then sends the event.
  ResponseCallback thenPayAndTell(EventType event);
  // Shows the rewards of an order, unless a battle is on the screen.
  void showDelivered(const Value& rewards);

  void listenPush() override;

 protected:
  void userInject() override;
  void onDispose() override;

 private:
  void askPlayer(const Value& order, Callback<void(bool agreed)> answer);
  void onPaid(const std::string& orderId, bool isPaid);
  void onPush(std::string_view message, const Value& push);
  // Ends the order and calls its callback. Returns false if there is no such order.
  bool finish(const std::string& orderId, std::string_view message, const Value& push = {});

  Inject<DevelopSystem> _developSystem{this};
  Inject<PayOffService> _service{this};
  Inject<Sdk> _sdk{this};
  Inject<SystemKeeper> _systemKeeper{this};
  PayOffOrderList _orders;
  DelayHandle _patience;
  // True if the player has agreed to the payment that is under way.
  bool _hasAgreed = false;
};
