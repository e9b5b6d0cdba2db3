/*
 * Rewards in any accepted form become a list, whose entries pass through conversion, the room
 * check and the giver registered for their type. What the givers return is collected as `came`,
 * and what has no room as `leftOver`. The public functions differ in what they do with the rest:
 * `giveWhatFits` returns it, `give` mails it and `giveOrRefuse` refuses the request. Charging goes
 * straight to the inventory and runs none of this file's hooks.
 */
#include "server/player/Payout.h"

#include <algorithm>
#include <cmath>

#include "database/DataReader.h"
#include "foundation/Floor.h"
#include "server/core/Call.h"
#include "server/player/Inventory.h"
#include "server/world/Mail.h"

namespace {

// Most rewards have their id in `code`. Many costs, such as those in "EquipStar", have it in `id`.
std::string codeOf(const Value& reward) { return (reward.has("code") ? reward["code"] : reward["id"]).asText(); }

// A numeric `type` in the reward wins over its code. A code that no kind claims counts as an item.
std::string typeKeyOf(const Value& reward) {
  if (reward["type"].isNumber()) return reward["type"].asText();
  const RewardKind* kind = RewardKind::find(codeOf(reward));
  return Value(kind ? kind->type : RewardType::kItem).asText();
}

// Returns the mail for things without room. Some kinds have one of their own, whose text names their bag.
std::string findFullBagMail(const std::string& rewardType) {
  const std::string own = "BagFull" + rewardType;
  return DataReader::getRecordById("Mail", own) ? own : "BagFull";
}

// Gives one list of rewards, and collects what came and what had no room.
struct Giver {
  Record& player;
  Payout::Delivery delivery{Value::list(), Value::list()};

  void giveAll(const Value& rewards) {
    for (Value reward : rewards.items()) {
      if (!reward.has("code")) reward.set("code", reward["id"]);
      if (!reward.has("amount")) reward.set("amount", 1);
      if (reward["amount"].asInt() > 0) giveOne(reward);
    }
  }

  void giveOne(Value reward) {
    const std::string type = typeKeyOf(reward);
    // The first converter that returns something replaces the reward, and its list goes through
    // all steps again. So a converter must not return what it would convert again, or this would
    // never end.
    for (const auto convert : Payout::kConvert.getOf(type))
      if (const Value others = convert(player, reward)) return giveAll(others);
    if (const auto findRoom = Payout::kRoom.find(type)) {
      // With an amount of 5 and room for 3, 3 are given and 2 are left over. The clamp turns a
      // negative room into 0.
      const int64_t amount = reward["amount"].asInt(),
                    fitting = std::clamp<int64_t>(findRoom(player, reward), 0, amount);
      if (fitting < amount) delivery.leftOver.add(Value(reward).set("amount", amount - fitting));
      if (fitting == 0) return;
      reward.set("amount", fitting);
    }
    const auto give = Payout::kGive.find(type);
    const Value things = give ? give(player, reward) : Value();
    for (const Value& thing : things.items()) {
      delivery.came.add(thing);
      Payout::kGiven.runAll(player, thing);
    }
  }
};

}  // namespace

Payout::Delivery Payout::giveWhatFits(Record& player, const Value& rewards) {
  Giver giver{player};
  giver.giveAll(listOf(rewards));
  return giver.delivery;
}

Value Payout::give(Record& player, const Value& rewards) {
  const Delivery delivery = giveWhatFits(player, rewards);
  for (const Value& reward : delivery.leftOver.items())
    Mail::send(player.getServer(), player.getId(),
               {.configId = findFullBagMail(typeKeyOf(reward)), .rewards = Value::list({reward})});
  return delivery.came;
}

Value Payout::giveOrRefuse(Record& player, const Value& rewards) {
  const Delivery delivery = giveWhatFits(player, rewards);
  Parameters::require(delivery.leftOver.empty(), GS_BAG_FULL);
  return delivery.came;
}

void Payout::charge(Record& player, const Value& costs, int64_t times) {
  const Value list = listOf(costs);
  // A cost's type isn't looked at: its code is taken from the bag, so 20 with `times` 3 takes 60.
  for (const Value& cost : list.items()) Inventory::take(player, codeOf(cost), cost["amount"].asInt() * times);
}

Value Payout::listOf(const Value& rewards) {
  if (rewards.isList()) return rewards;
  if (rewards.isMap()) return Value::list({rewards});
  return rewards.asText().empty() ? Value::list() : DataReader::requireRecordById("Reward", rewards)["Content"];
}

Value Payout::times(const Value& rewards, double factor) {
  Value list = listOf(rewards);
  for (size_t i = 0; i < list.size(); ++i) {
    // A missing amount counts as 1, as in `giveAll`. An amount of 3 with a factor of 1.5 becomes
    // 4. One that falls to 0 stays in the list, and `giveAll` skips it later.
    const double amount = tolerantFloor(list[i]["amount"].asNumber(1) * factor);
    list.edit(i).set("amount", std::llround(amount));
  }
  return list;
}
