#pragma once

#include <span>
#include <string_view>

#include "foundation/Value.h"

class Injector;

// Which System takes which part of what the server says about the player, in this order. A feature adds its
// lines and overrides `syncDiff`, `syncDel` or `syncLogin` of its System. Systems that no module brings, and
// parts that aren't there, are passed over; a System that stumbles over its part doesn't keep the others
// from theirs.
struct PlayerDataPart {
  enum class Change { kDiff, kDeletion };

  // A way into the data, "player.arena"; "" is all of it.
  std::string_view part;
  std::string_view system;
  Change change = Change::kDiff;
};

// The answer with all of the player's data: {`player`, `extra`}.
void syncPlayerLogin(Injector& injector, const Value& data);
// What an answer or a push brought.
void syncPlayerChanges(Injector& injector, const Value& diff, const Value& deletions);
