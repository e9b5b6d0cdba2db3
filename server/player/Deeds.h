#pragma once

#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// What players do, for tasks, events and everything else that counts it. The code that notes a deed needn't know who
// listens.
//
//   Deeds::note(player, "stageWon", 1, pointId);
namespace Deeds {

struct Deed {
  Record& player;
  std::string_view name;
  int64_t amount;
  std::string_view subject;
};

// The server notes these deeds by itself. Their subjects: for `kOperation` the operation's number (the amount is the
// request's `count`, or 1), for the items the item's id, and for `kChanged` the top-level key of the player that has
// changed.
inline constexpr std::string_view kOperation = "operation";
inline constexpr std::string_view kItemGot = "itemGot", kItemSpent = "itemSpent";
inline constexpr std::string_view kChanged = "changed";

// Runs when a deed is noted. The key is the deed's name; without a key the function gets every deed.
inline const ServerHook<void(const Deed& deed)> kNoted{"Deeds::kNoted"};

inline void note(Record& player, std::string_view name, int64_t amount = 1, std::string_view subject = {}) {
  if (amount <= 0) return;
  const Deed deed{player, name, amount, subject};
  kNoted.run(name, deed);
  kNoted.run("", deed);
}

}  // namespace Deeds
