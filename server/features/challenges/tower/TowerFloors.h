#pragma once

#include "server/core/Call.h"
#include "server/features/challenges/tower/TowerGoals.h"

// What waits on the floors: enemies, buffs and boxes.
namespace TowerFloors {

// The caller, ready to climb; refuses in the rest phase.
TowerClimber requireClimber(Call& call);
// The same, if the parameter `floor` names the floor that he stands on, and that is of this kind (of any without).
TowerClimber requireOnFloor(Call& call, std::string_view kind = {});
// With the day's first visit his team gathers on floor 1.
void arrive(TowerClimber& climber);
void stepOnto(TowerClimber& climber, int index);

// A team of the townsfolk, made as strong as the floor and the difficulty ask: {rid, nickname, level, heroes, model,
// combat, factor, hpRate}, and `health` by hero once it is wounded. The same all day.
Value drawEnemy(const TowerClimber& climber, const Value& floor, int difficulty);
Value buildEnemyBattleData(GameServer& server, const Value& enemy);
// Pays the stars to spend, and adds the rest to the feat.
void bookWin(TowerClimber& climber, const Value& floor, int difficulty, int stars, TowerGoals::Feat& feat);

// One of each colour: {id, hasBuy}.
Value drawOffers();
// The call's `buffId`, for its `toHeroId`. Gives the offers as they are afterwards.
Value buyBuff(TowerClimber& climber, Call& call, Value offers);

// What the free box holds that he left on the floor where he stands.
Value listUntakenBox(const TowerClimber& climber);
// Pays out the free box of each of these floors. Gives floor id to what came.
Value openFreeBoxes(Record& player, const std::vector<Value>& floors);
struct Purchase {
  Value floor;
  int bought = 0;
};
// So many more on each of these floors, for diamonds. Gives what came.
Value buyBoxes(TowerClimber& climber, const std::vector<Purchase>& floors, int times);

}  // namespace TowerFloors
