#pragma once

#include "foundation/Value.h"

// The version of all that decides how a battle goes: tables, skills, the simulation. Game and server fight each battle
// by themselves, so both need the same. The build writes a digest of it beside the programs
// (cmake/BattleVersion.cmake).
namespace BattleVersion {

// Returns the version of this program, {`digest`, `changedAt` in seconds}, or `Value()` if the file is missing.
const Value& getOwn();

enum class Age { kSame, kOlder, kNewer, kUnclear };
// Returns how the other side's version compares with this program's. `kOlder` if the other side sends none, as programs
// did before versions were compared; `kUnclear` if two different versions have the same time; `kSame` also if this
// program lacks its own version file.
Age judge(const Value& other);

}  // namespace BattleVersion
