#pragma once

#include <map>
#include <optional>
#include <string>

#include "foundation/Value.h"

enum class PayOffOrderStatus { CREATED = 1, FINISHED, FAILED };
enum class PayOffOrderPayType { APP = 1, TPP };

// Something to be paid with money, as the server has noted it.
struct PayOffOrder : Object {
  // Takes the fields that are present and not false.
  void syncOrder(const Value& data);

  std::string orderId, orderRid, orderProductId, orderGoodsId, orderSourceType, orderPayId, sign;
  int64_t deadTime = 0;
  std::optional<PayOffOrderStatus> status;
  std::optional<PayOffOrderPayType> orderPayType;
  // Of whoever waits for the outcome.
  Callback<void(const Value&)> callback;
};

class PayOffOrderList {
 public:
  // Key to order; others stay as they are.
  void syncOrders(const Value& data);
  Ref<PayOffOrder> getOrder(std::string_view key) const;
  // An order that has the key already stays. Throws without a key or an order.
  void addOrder(const std::string& key, const Ref<PayOffOrder>& order);
  void removeOrder(const std::string& key) { _orders.erase(key); }
  void cleanOrder() { _orders.clear(); }
  // One that is still to be paid, or nothing.
  Ref<PayOffOrder> hasUnfinishOrder() const;

 private:
  std::map<std::string, Ref<PayOffOrder>, std::less<>> _orders;
};
