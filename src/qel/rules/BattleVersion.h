#pragma once

#include "foundation/Value.h"

// What decides how a battle goes: tables, skills, the simulation. Game and server fight each battle by themselves, so
// both need the same. The build writes a digest of it beside the programs (cmake/BattleVersion.cmake).
namespace BattleVersion {

// {`digest`, `changedAt` in seconds}, of this program; nothing when the file is missing.
const Value& getOwn();

enum class Age { kSame, kOlder, kNewer, kUnclear };
// How the other side's stands to this program's. Whoever says nothing is of a time before this.
Age judge(const Value& other);

}  // namespace BattleVersion
