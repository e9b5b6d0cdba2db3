#pragma once

#include "qel/rules/RewardType.h"
#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// The one way in which a player gets things. `rewards` are a list of {code, amount}, with a `type` where no table knows
// the code; or the id of a record of "Reward".
//
//   return Value::map({{"rewards", Payout::give(call.player, task["Reward"])}});
namespace Payout {

// Answers with what really came. What finds no room goes by mail.
Value give(Record& player, const Value& rewards);
// The same for what he buys, or could take later: refuses the call when something finds no room.
Value giveOrRefuse(Record& player, const Value& rewards);
struct Delivery {
  Value came, leftOver;
};
// The same for what can wait where it is.
Delivery giveWhatFits(Record& player, const Value& rewards);
// A list of items in the same form. Refuses the call when he has too little of one.
void charge(Record& player, const Value& costs, int64_t times = 1);

// The list itself, or that of the record.
Value listOf(const Value& rewards);
Value times(const Value& rewards, double factor);
inline Value one(const Value& code, int64_t amount = 1) {
  return Value::list({Value::map({{"code", code}, {"amount", amount}})});
}

// Each of these gets one reward, {code, amount, ...}.

// Key: a RewardType. Gives it, and answers with the list of what came. A kind that nobody has registered is passed
// over.
inline const ServerHook<Value(Record& player, const Value& reward)> kGive{"Payout::kGive", HookName::kOneForEachKey};
// Key: a RewardType. How many more of it he has room for; any number without it.
inline const ServerHook<int64_t(const Record& player, const Value& reward)> kRoom{"Payout::kRoom",
                                                                                  HookName::kOneForEachKey};
// Key: a RewardType. The list that he gets in its place; nothing leaves it as it is.
inline const ServerHook<Value(Record& player, const Value& reward)> kConvert{"Payout::kConvert"};
// Hears of each thing that came.
inline const ServerHook<void(Record& player, const Value& reward)> kGiven{"Payout::kGiven"};

}  // namespace Payout
