#pragma once

#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// The veteran is a player for trying everything out (`./play --veteran`). Veteran and townsfolk have something of each
// feature: its share, which the feature adds to their records. A share only adds, and runs once for a record, even for
// one that an older version of the server has made. A share's key is its name, and must never change.
//
//   Operations().on(Shares::kVeteran, "arena", Shares::kModes, rankVeteran)
namespace Shares {

// The order in which shares run. A share can rely on those with a lower number.
inline constexpr int kHeroes = 100, kGrowth = 200, kCompany = 300, kModes = 400, kEvents = 500;

inline const ServerHook<void(Record& veteran)> kVeteran{"Shares::kVeteran", HookName::kOneForEachKey};
// Runs for each of the 300 townsfolk, so it must be quick. Use the random numbers of `Townsfolk::getRandom`.
inline const ServerHook<void(Record& townsman, int level)> kTownsfolk{"Shares::kTownsfolk", HookName::kOneForEachKey};

inline constexpr const char* kVeteranAccount = "veteran";

// Makes the player the veteran, or adds the shares that an older veteran lacks.
void makeVeteran(Record& player);
void completeTownsman(Record& townsman);

}  // namespace Shares
