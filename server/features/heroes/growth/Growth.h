#pragma once

#include "qel/rules/heroes/HeroGrowth.h"
#include "server/core/Call.h"
#include "server/core/ServerHook.h"

// What the long goals of a hero share on the server.
namespace Growth {

inline constexpr int kNoRollWaiting = 50620, kWrongPieces = 50621, kSlotNotFree = 50622, kNoStudent = 50623,
                     kNothingToReturn = 50624;

inline void require(bool isSo, RaiseProblem problem) { Parameters::require(isSo, static_cast<int>(problem)); }

// Whoever keeps the equipment sets the worn piece at that position back: its stars, or its level and quality. What
// comes back is told by `StrengthSource::listSpentOnWorn`.
inline const ServerHook<void(Record& player, const std::string& heroId, int position, bool ofStars)> kResetWorn{
    "Growth::kResetWorn"};

}  // namespace Growth
