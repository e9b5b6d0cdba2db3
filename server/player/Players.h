#pragma once

#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// Hooks for what happens in a player's life, and what others see of a player.
namespace Players {

// Runs when a person's player has been made, with the values of data/server/newPlayer.
inline const ServerHook<void(Record& player)> kCreated{"Players::kCreated"};
// For what comes with time. Runs when a person logs in, around each of their requests, and each second while they are
// online. A function that has nothing to do must find that out quickly, and change nothing.
inline const ServerHook<void(Record& player)> kCatchUp{"Players::kCatchUp"};
// Runs when a top-level key of the player has changed, such as "level", before the request is saved, and for every key
// at a login. Also runs for townsfolk. Without a key it runs after any change. Set only what differs, since each change
// makes the hook run again.
inline const ServerHook<void(Record& player)> kChanged{"Players::kChanged"};
// Runs once for each person, as soon as they have unlocked a feature. The key is the feature's id in "UnlockSystem".
inline const ServerHook<void(Record& player)> kOpened{"Players::kOpened"};

// Runs the hooks that follow from changes of these keys. The server calls it; a request needn't.
void follow(Record& player, const std::vector<std::string>& changedKeys);
void openFeatures(Record& player);

// Returns the player as a row of a list shows them now: {rid, nickname, headImg, headFrame, level, vip, combat, clubId,
// clubName}. This is much cheaper than reading the whole record. Returns `Value()` if there is no such player.
Value describe(GameServer& server, const std::string& rid);
// Returns "" if the player is in no club.
std::string getClubId(const Record& player);
// Returns the rid of the player with that name, or "" if there is none.
std::string findByName(GameServer& server, const std::string& nickname);

}  // namespace Players
