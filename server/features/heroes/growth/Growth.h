#pragma once

#include "qel/rules/heroes/HeroGrowth.h"
#include "server/core/Call.h"
#include "server/core/ServerHook.h"

// What the long goals of a hero, such as potentials and souls, have in common on the server.
namespace Growth {

inline constexpr int kNoRollWaiting = 50620, kWrongPieces = 50621, kSlotNotFree = 50622, kNoStudent = 50623,
                     kNothingToReturn = 50624;

inline void require(bool isSo, RaiseProblem problem) { Parameters::require(isSo, static_cast<int>(problem)); }

// Resets the piece that the hero wears at that position: its stars, or otherwise its level.
// `StrengthSource::listSpentOnWorn` tells what the player gets back.
inline const ServerHook<void(Record& player, const std::string& heroId, int position, bool ofStars)> kResetWorn{
    "Growth::kResetWorn"};

}  // namespace Growth
