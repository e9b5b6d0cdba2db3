/*
 * Opens an entity's timeline when its first record needs one and stores the number in the entity,
 * where a negative value means that none is open yet.
 */
#include "qel/battle/core/records/ProcessRecorder.h"

#include "qel/battle/core/field/BattleEntity.h"

int ProcessRecorder::openTimeline(const BattleEntity& object) {
  if (object.getTimeline() < 0) {
    const char* type = object.getType() == BattleEntity::kPlayer    ? kPlayerTimeline
                       : object.getType() == BattleEntity::kFighter ? kUnitTimeline
                                                                    : kEnvironmentTimeline;
    object.setTimeline(_recorder->newTimeline(object.getId(), type));
  }
  return object.getTimeline();
}
