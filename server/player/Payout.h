#pragma once

#include "qel/rules/RewardType.h"
#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// The way to give things to players and to charge prices. `rewards` is a list of {code, amount}, with a `type` if no
// table has the code, or the id of a record of "Reward".
//
//   return Value::map({{"rewards", Payout::give(call.player, task["Reward"])}});
namespace Payout {

// Returns what the player really got. Things without room are sent by mail.
Value give(Record& player, const Value& rewards);
// Like `give`, for what the player buys or could take later: refuses the request if something has no room.
Value giveOrRefuse(Record& player, const Value& rewards);
struct Delivery {
  Value came, leftOver;
};
// Like `give`, for rewards that can wait where they are: things without room are returned as `leftOver`.
Delivery giveWhatFits(Record& player, const Value& rewards);
// Takes the costs, which have the form of rewards, `times` times. Refuses the request if the player has too little.
void charge(Record& player, const Value& costs, int64_t times = 1);

// Returns the rewards as a list. They may be a list, a single reward or the id of a record of "Reward"; "" gives an
// empty list.
Value listOf(const Value& rewards);
Value times(const Value& rewards, double factor);
inline Value one(const Value& code, int64_t amount = 1) {
  return Value::list({Value::map({{"code", code}, {"amount", amount}})});
}

// These hooks run for one reward, {code, amount, ...}. Their key is a `RewardType`. Only `kGiven` has no keys: it runs
// for rewards of all types.

// Gives the reward, and returns the list of what the player got. A kind of reward that nobody has registered is
// ignored.
inline const ServerHook<Value(Record& player, const Value& reward)> kGive{"Payout::kGive", HookName::kOneForEachKey};
// Returns for how many more of the reward the player has room. Without such a function there is room for any number.
inline const ServerHook<int64_t(const Record& player, const Value& reward)> kRoom{"Payout::kRoom",
                                                                                  HookName::kOneForEachKey};
// Returns the list that the player gets in place of the reward, or `Value()` to leave it as it is.
inline const ServerHook<Value(Record& player, const Value& reward)> kConvert{"Payout::kConvert"};
// Runs for each thing that the player has got.
inline const ServerHook<void(Record& player, const Value& reward)> kGiven{"Payout::kGiven"};

}  // namespace Payout
