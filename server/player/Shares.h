#pragma once

#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// The veteran and the townsfolk have played everything: each feature adds its share to them. A share only adds, and
// runs once for a record, also for one that an older build has made. Its key is its name, and must stay.
//
//   Operations().on(Shares::kVeteran, "arena", Shares::kModes, rankVeteran)
namespace Shares {

// Orders. A share may count on those with a lower one.
inline constexpr int kHeroes = 100, kGrowth = 200, kCompany = 300, kModes = 400, kEvents = 500;

inline const ServerHook<void(Record& veteran)> kVeteran{"Shares::kVeteran", HookName::kOneForEachKey};
// Runs for 300 of them, so keep it short, and take chance from `Townsfolk::getRandom`.
inline const ServerHook<void(Record& townsman, int level)> kTownsfolk{"Shares::kTownsfolk", HookName::kOneForEachKey};

inline constexpr const char* kVeteranAccount = "veteran";

// Makes the player the veteran, or gives him the shares that he lacks.
void makeVeteran(Record& player);
void completeTownsman(Record& townsman);

}  // namespace Shares
