/*
 * Takes an order from placing to delivery. Orders::place checks the goods, notes the order in the
 * store and hands the game an id and a secret. confirmPayment gets both back through the web,
 * checks the order again, takes the price from the purse and lets the seller deliver. An order is
 * acted on only while its status is `kCreated`, so a repeated report changes nothing.
 */
#include "database/DataReader.h"
#include "foundation/Digest.h"
#include "qel/rules/PaymentRules.h"
#include "server/features/trade/recharge/Orders.h"
#include "server/features/trade/recharge/Purse.h"
#include "server/player/Players.h"
#include "server/player/Resets.h"

namespace {

// Fifteen minutes, or 900000 ms. It is added to the time of placing to make `dietime`.
constexpr int64_t kOrderLifeMs = 15 * 60 * 1000;

// Clears the player's former order only if it is still unpaid. A settled one keeps its record, so
// a repeated report for it still finds its status.
void replaceOpenOrder(Record& player, const std::string& orderId) {
  Store& store = player.getServer().getStore();
  const Ref<Record> latest = store.findOrMake("latestOrder", player.getId());
  const Ref<Record> before = store.find("order", latest->get("cpid").asText());
  if (before && before->get("status").text() == PaymentRules::kCreated) before->clear();
  latest->set("cpid", orderId);
}

// Turns a refusal into false, so that confirmPayment can note the failure and tell the player.
// Other exceptions pass through.
bool passesCheck(Record& player, const Orders::Order& order) {
  try {
    Orders::kCheck.run(order.mall, player, order);
    return true;
  } catch (const Refusal&) {
    return false;
  }
}

Value deliverOrder(Record& player, const Orders::Order& order) {
  // The hook is called without a test, because Orders::place accepts no order whose seller has
  // none.
  const Value rewards = Orders::kDeliver.find(order.mall)(player, order);
  player.add("vipExp", DataReader::requireRecordById("Pay", order.payId)["Diamonds"].asInt());
  Orders::kDelivered.runAll(player);
  return rewards;
}

// Only the order's id and secret are taken from outside. All else is what the server noted when the order was placed.
Value confirmPayment(WebCall& call) {
  const Ref<Record> record = call.server.getStore().find("order", call.text("cpid"));
  const Value noted = record ? Value(record->getData()) : Value();
  // The store holds only the digest of the secret, so the incoming text is hashed first. An
  // unknown order has no digest and is refused like a wrong secret.
  call.require(isSameSecret(noted["sign"].text(), sha256(call.text("sign"))), GS_NOT_ALLOWED);
  if (noted["status"].text() != PaymentRules::kCreated) return {};
  const Ref<Record> player = call.server.findPlayer(noted["rid"].asText());
  call.require(!player.empty(), GS_NO_SUCH_PLAYER);
  // Resets and catch-up come before the check, so that limits and periods are judged by the
  // player's present state.
  Resets::runDue(*player);
  Players::kCatchUp.runAll(*player);

  const Orders::Order order{noted["payMallType"].asText(), noted["payId"].asText(), noted["bizId"].asText(),
                            noted["details"]};
  const bool isGood = call.server.nowMs() < noted["dietime"].asInt() && passesCheck(*player, order);
  record->set("status", isGood ? PaymentRules::kSent : PaymentRules::kNotSent);
  Value outcome = Value::map({{"cpid", noted["cpid"]}});
  if (isGood) {
    Purse::pay(*player, order.payId);
    const Value rewards = deliverOrder(*player, order);
    outcome.set("data", Value::map({{"reward", rewards}, {"rewards", rewards}}));
  }
  // The web caller gets the same empty answer either way. The player learns the outcome from this
  // push.
  call.server.pushState(player->getId(), isGood ? PaymentRules::kDeliveredPush : PaymentRules::kFailedPush,
                        Value::map({{"cpid", noted["cpid"]}, {"data", outcome}}));
  return {};
}

}  // namespace

Value Orders::place(Record& player, const Order& order) {
  if (!kDeliver.find(order.mall)) throw std::logic_error("nobody delivers the orders of " + order.mall);
  Parameters::require(DataReader::getRecordById("Pay", order.payId).isMap());
  // The check comes before replaceOpenOrder, so a refused order leaves the open one in place.
  kCheck.run(order.mall, player, order);

  GameServer& server = player.getServer();
  const std::string id = randomToken();
  const Value told = Value::map({{"cpid", id},
                                 {"sign", randomToken()},
                                 {"rid", player.getId()},
                                 {"status", PaymentRules::kCreated},
                                 {"dietime", server.nowMs() + kOrderLifeMs},
                                 {"payMallType", order.mall},
                                 {"payType", "APP"},
                                 {"payId", order.payId},
                                 {"productId", order.payId},
                                 {"bizId", order.goodsId}});
  replaceOpenOrder(player, id);
  const Ref<Record> record = server.getStore().findOrMake("order", id);
  for (const auto& [key, value] : told.entries()) record->set(key, value);
  // Only the player's game knows the secret itself.
  record->set("sign", sha256(told["sign"].text()));
  // Stored apart from `told`, because `told` goes back to the game.
  if (order.details) record->set("details", order.details);
  return Value::map({{"order", Value(told).set("purse", Purse::getCents(player))}});
}

extern const Operations kOrderOperations = Operations().onWeb(42390, confirmPayment);
