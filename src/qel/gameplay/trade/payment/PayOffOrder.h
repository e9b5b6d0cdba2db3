#pragma once

#include <map>
#include <optional>
#include <string>

#include "foundation/Value.h"

enum class PayOffOrderStatus { CREATED = 1, FINISHED, FAILED };
enum class PayOffOrderPayType { APP = 1, TPP };

// A purchase for money, as the server has noted it.
struct PayOffOrder : Object {
  // Reads the fields that the data have. Fields that are missing or false keep their values.
  void syncOrder(const Value& data);

  std::string orderId, orderRid, orderProductId, orderGoodsId, orderSourceType, orderPayId, sign;
  // When the order expires, in milliseconds of server time.
  int64_t deadTime = 0;
  std::optional<PayOffOrderStatus> status;
  std::optional<PayOffOrderPayType> orderPayType;
  // Called with the outcome of the payment.
  Callback<void(const Value&)> callback;
};

class PayOffOrderList {
 public:
  // Takes the server's changes: keys of orders to their data. Orders that aren't named stay as they are.
  void syncOrders(const Value& data);
  Ref<PayOffOrder> getOrder(std::string_view key) const;
  // Does nothing if there is an order with that key. Throws if the key is empty or the order is null.
  void addOrder(const std::string& key, const Ref<PayOffOrder>& order);
  void removeOrder(const std::string& key) { _orders.erase(key); }
  void cleanOrder() { _orders.clear(); }
  // Returns an order that is still to be paid, or null if there is none.
  Ref<PayOffOrder> hasUnfinishOrder() const;

 private:
  std::map<std::string, Ref<PayOffOrder>, std::less<>> _orders;
};
