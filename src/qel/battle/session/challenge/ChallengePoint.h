#pragma once

#include "foundation/Value.h"

// A challenge's record, as a `StageBattleSession` fights it. Game and server make their sessions from the same
// `battle`: {`playerData`, `logicSeed`, `dataSeed`} and what the mode adds.
namespace ChallengePoint {

// The battle with its `point`: the battle columns that the record has, and `changes` over them.
Value addTo(Value battle, const Value& record, const Value& changes = {});

// The share of one enemy: of the first wave alone, however many follow.
double shareAmongEnemies(double strength, const Value& armyIds);

}  // namespace ChallengePoint
