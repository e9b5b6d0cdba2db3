#pragma once

#include "server/core/Call.h"
#include "server/features/challenges/tower/TowerGoals.h"

// What waits on the floors of the tower: enemies, buffs and boxes.
namespace TowerFloors {

// Returns the caller's state, ready to climb. Refuses the call in the rest phase.
TowerClimber requireClimber(Call& call);
// Like `requireClimber`, but also refuses the call unless its parameter `floor` is the floor where the player stands.
// If a `kind` is given, the floor must be of that kind.
TowerClimber requireOnFloor(Call& call, std::string_view kind = {});
// With the player's first visit of a day, gathers the team on floor 1.
void arrive(TowerClimber& climber);
void stepOnto(TowerClimber& climber, int index);

// Returns the enemy of a floor: a team of the townsfolk, made as strong as floor and difficulty ask. It is {rid,
// nickname, heroes, model, combat, factor, hpRate}, and once it is wounded also `health` by hero id. The same player
// meets the same enemies all day.
Value drawEnemy(const TowerClimber& climber, const Value& floor, int difficulty);
Value buildEnemyBattleData(GameServer& server, const Value& enemy);
// Books a win against the floor's enemy. Gives the player the stars that buy buffs, and adds the rest to `feat`, which
// the caller passes to `TowerGoals::note`.
void bookWin(TowerClimber& climber, const Value& floor, int difficulty, int stars, TowerGoals::Feat& feat);

// Returns one buff of each colour, as a list of {id, hasBuy}.
Value drawOffers();
// Buys the buff that the call names by `buffId`, for the hero `toHeroId`. Returns the changed offers.
Value buyBuff(TowerClimber& climber, Call& call, Value offers);

// Returns what the free box of the player's floor holds, or `Value()` if there is none or it was taken.
Value listUntakenBox(const TowerClimber& climber);
// Gives the player the free box of each of these floors. Returns floor id to what the player got.
Value openFreeBoxes(Record& player, const std::vector<Value>& floors);
struct Purchase {
  Value floor;
  int bought = 0;
};
// Sells the player `times` more boxes on each of these floors, for diamonds. Returns what the player got.
Value buyBoxes(TowerClimber& climber, const std::vector<Purchase>& floors, int times);

}  // namespace TowerFloors
