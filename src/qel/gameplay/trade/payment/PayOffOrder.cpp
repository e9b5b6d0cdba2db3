/*
 * Keeps the purchase orders in step with the server's data. syncOrders finds or creates the order
 * for each key and lets syncOrder merge the changes into it, so a partial update leaves the rest
 * as it was.
 */
#include "qel/gameplay/trade/payment/PayOffOrder.h"

#include <stdexcept>

#include "qel/rules/PaymentRules.h"

void PayOffOrder::syncOrder(const Value& data) {
  // Accepts text or numbers and stores both as text; other kinds of value leave the field alone.
  auto take = [&data](const char* key, std::string& field) {
    if (data[key].isText() || data[key].isNumber()) field = data[key].asText();
  };
  take("cpid", orderId);
  take("rid", orderRid);
  take("productId", orderProductId);
  take("bizId", orderGoodsId);
  take("payMallType", orderSourceType);
  take("payId", orderPayId);
  take("sign", sign);
  if (data["dietime"] != false) deadTime = data["dietime"].asInt(deadTime);

  const std::string_view state = data["status"].text(), payType = data["payType"].text();
  // An unknown or missing status matches none of these and keeps the former one. The same holds
  // for the pay type.
  if (state == PaymentRules::kCreated) status = PayOffOrderStatus::CREATED;
  if (state == PaymentRules::kSent) status = PayOffOrderStatus::FINISHED;
  if (state == PaymentRules::kNotSent) status = PayOffOrderStatus::FAILED;
  if (payType == "APP") orderPayType = PayOffOrderPayType::APP;
  if (payType == "TPP") orderPayType = PayOffOrderPayType::TPP;
}

void PayOffOrderList::syncOrders(const Value& data) {
  for (const auto& [key, order] : data.entries()) {
    // Known orders are updated in place, so Refs held elsewhere see the change and the order's
    // callback survives.
    if (!getOrder(key)) _orders[key] = make<PayOffOrder>();
    _orders[key]->syncOrder(order);
  }
}

Ref<PayOffOrder> PayOffOrderList::getOrder(std::string_view key) const {
  const auto found = _orders.find(key);
  return found == _orders.end() ? Ref<PayOffOrder>() : found->second;
}

void PayOffOrderList::addOrder(const std::string& key, const Ref<PayOffOrder>& order) {
  if (key.empty()) throw std::invalid_argument("pay off order id is nil");
  if (!order) throw std::invalid_argument("pay off order is nil");
  // emplace leaves an existing order under that key untouched.
  _orders.emplace(key, order);
}

Ref<PayOffOrder> PayOffOrderList::hasUnfinishOrder() const {
  // With several open orders, the one with the smallest key is returned. Orders without a status
  // don't count.
  for (const auto& [key, order] : _orders)
    if (order->status == PayOffOrderStatus::CREATED) return order;
  return {};
}
