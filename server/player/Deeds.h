#pragma once

#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// What players do, for whoever counts it: tasks, events, the club's duel. The doer needn't know who listens.
//
//   Deeds::note(player, "stageWon", 1, pointId);
namespace Deeds {

struct Deed {
  Record& player;
  std::string_view name;
  int64_t amount;
  std::string_view subject;
};

// The server notes these by itself. The subject is the operation's number (the amount its `count`, if it has one);
// the item's id; the top-level key of the player that has changed.
inline constexpr std::string_view kOperation = "operation";
inline constexpr std::string_view kItemGot = "itemGot", kItemSpent = "itemSpent";
inline constexpr std::string_view kChanged = "changed";

// Key: the deed's name; without one, every deed.
inline const ServerHook<void(const Deed& deed)> kNoted{"Deeds::kNoted"};

inline void note(Record& player, std::string_view name, int64_t amount = 1, std::string_view subject = {}) {
  if (amount <= 0) return;
  const Deed deed{player, name, amount, subject};
  kNoted.run(name, deed);
  kNoted.run("", deed);
}

}  // namespace Deeds
