#include "database/DataReader.h"
#include "foundation/Random.h"
#include "qel/rules/Purchases.h"
#include "qel/rules/Rewards.h"
#include "server/core/Call.h"
#include "server/core/Operations.h"
#include "server/player/Inventory.h"

namespace {

constexpr int kTooMuchEnergy = 30007;
constexpr int kMostAtOnce = 999;

Value contentOf(const Value& rewardId) {
  return DataReader::getDataByNameIdAndKey("Reward", rewardId.asText(), "Content");
}

// All that lies in an item; of some boxes one reward that the player picked, or that chance gives.
Value open(const Value& item, int64_t choice) {
  const Value& inside = item["Reward"];
  if (item["SubType"].text() == "BOX_SELECT") {
    Parameters::require(choice >= 1 && choice <= static_cast<int64_t>(inside.size()));
    return contentOf(inside[choice - 1]);
  }
  if (item["SubType"].text() == "BOX_RANDOM")
    return contentOf(inside[Random::shared().random(static_cast<int64_t>(inside.size())) - 1]);
  Value all = Value::list();
  for (const Value& rewardId : inside.items()) {
    const Value content = contentOf(rewardId);
    for (const Value& reward : content.items()) all.add(reward);
  }
  return all;
}

Value useItem(Call& call) {
  const Value& item = call.record("Item", "itemId");
  const int64_t count = call.integer("count", 1, kMostAtOnce);
  call.require(item["UseType"].asInt() == 2 && (count == 1 || item["MultiUse"].asInt() == 1), GS_NOT_USABLE);
  call.require(item["UseLevel"].asInt() <= call.player["level"].asInt(), GS_NOT_USABLE);
  call.require(item["VipLevel"].asInt() <= call.player["vipLevel"].asInt(), GS_NOT_USABLE);
  Inventory::take(call.player, item["Id"].text(), count);
  Value opened = Value::list();
  for (int64_t i = 0; i < count; ++i) opened.add(open(item, call["index"].asInt()));
  const Value rewards = Rewards::merge(opened);
  return Value::map({{"rewards", Inventory::give(call.player, rewards, call.server.now())}});
}

// The hero whose fragments they are joins the player.
Value composeHero(Call& call) {
  const std::string itemId = call.text("itemId");
  for (const auto& [heroId, hero] : DataReader::getDataTable("HeroBase").entries()) {
    if (hero["ItemId"].text() != itemId) continue;
    const RecordPath place{"develop", "heroes", heroId};
    call.require(call.player.get(place).isNothing(), GS_OWNED_ALREADY);
    Inventory::take(call.player, itemId, hero["CombineCost"].asInt());
    call.player.set(
        place, Value::map({{"level", 1}, {"exp", 0}, {"star", hero["BaseStar"]}, {"quality", hero["BaseQuality"]}}));
    return Value::map({{"heroId", heroId}});
  }
  throw Refusal{GS_NOT_USABLE};
}

// Takes the diamonds for the next purchases of the day and counts them.
int64_t pay(Call& call, std::string_view record, std::string_view column, std::string_view prices, int64_t times) {
  const int64_t bought = call.player.get({"timeRecords", record}).asInt();
  call.require(bought + times <= Purchases::getMost(column, call.player["vipLevel"].asInt()), GS_NONE_LEFT_TODAY);
  const int64_t price = Purchases::getPrice(prices, bought, times);
  Inventory::take(call.player, "IR_Diamond", price);
  call.player.set({"timeRecords", record}, bought + times);
  return price;
}

int64_t constant(std::string_view id) { return DataReader::getConfigValue(id).asInt(); }

Value buyPower(Call& call) {
  const int64_t amount = constant("Power_BuyAmount");
  call.require(Inventory::count(call.player, "IR_Power") + amount <= constant("Power_Max"), kTooMuchEnergy);
  pay(call, "buyStamina", "BuyStaminaTimes", "Power_BuyPrice", 1);
  Inventory::give(call.player, "IR_Power", amount, call.server.now());
  return {};
}

int64_t rollCritical() {
  const Value& chances = DataReader::getConfigValue("Gold_BuyCritical");
  int64_t roll = Random::shared().random(100);
  for (const auto& [multiplier, percent] : chances.entries())
    if ((roll -= percent.asInt()) <= 0) return Value(multiplier).asInt();
  return 1;
}

Value buyGold(Call& call) {
  Value result = Value::list();
  for (int64_t left = call.integer("times", 1, kMostAtOnce); left > 0; --left) {
    const int64_t price = pay(call, "buyGold", "BuyGoldTimes", "Gold_BuyPrice", 1);
    const int64_t critical = rollCritical(), gold = constant("Gold_BuyAmount") * critical;
    Inventory::give(call.player, "IR_Gold", gold, call.server.now());
    result.add(Value::map({{"daimond", price}, {"gold", gold}, {"critical", critical}}));
  }
  return Value::map({{"result", result}});
}

}  // namespace

extern const Operations kBagOperations =
    Operations().on(10612, useItem).on(10613, composeHero).on(10614, buyPower).on(10615, buyGold);
