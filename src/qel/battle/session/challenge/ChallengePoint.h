#pragma once

#include "foundation/Value.h"

// Turns a challenge's table record into a point that `StageBattleSession` can fight. Game and server make their
// sessions from the same `battle`: {`playerData`, `logicSeed`, `dataSeed`} and what the mode adds.
namespace ChallengePoint {

// Returns the battle with a `point`: the columns of the record that concern the battle, overwritten by `changes`.
Value addTo(Value battle, const Value& record, const Value& changes = {});

// Returns the strength divided by the number of enemies in the first wave. Later waves don't count.
double shareAmongEnemies(double strength, const Value& armyIds);

}  // namespace ChallengePoint
