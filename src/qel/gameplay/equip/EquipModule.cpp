/*
 * Registers the equip module and ties `EquipSystem` to the player's `equipSettings` part.
 */
#include "qel/gameplay/equip/controller/EquipSystem.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kEquipModule =
    module("equip").started<EquipSystem>().playerParts<EquipSystem>({"player.develop.equipSettings"});
