#pragma once

#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// What follows by itself in a player's life, and how others see him.
namespace Players {

// A person has been made, as data/server/newPlayer says.
inline const ServerHook<void(Record& player)> kCreated{"Players::kCreated"};
// For what comes with time: at a person's login, around each of his requests, and each second while he is online.
// Whoever has nothing to do must find that out at once, and change nothing.
inline const ServerHook<void(Record& player)> kCatchUp{"Players::kCatchUp"};
// Key: a top-level key of the player, "level". Runs after it has changed, before the request is saved, also for
// townsfolk. Without a key: after any change. Set only what differs, or it never comes to rest.
inline const ServerHook<void(Record& player)> kChanged{"Players::kChanged"};
// Key: a feature of "UnlockSystem". Runs once for each person, as soon as it is open for him.
inline const ServerHook<void(Record& player)> kOpened{"Players::kOpened"};

// Runs what follows from the changes of these keys. The server does so; a request needn't.
void follow(Record& player, const std::vector<std::string>& changedKeys);
void openFeatures(Record& player);

// For a row of a list, as he is now: {rid, nickname, headImg, headFrame, level, vip, combat, clubId, clubName}. Much
// cheaper than his whole record. Nothing when there is no such player.
Value describe(GameServer& server, const std::string& rid);
// Empty without a club.
std::string getClubId(const Record& player);
// Empty when nobody has that name.
std::string findByName(GameServer& server, const std::string& nickname);

}  // namespace Players
