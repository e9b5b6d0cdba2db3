/*
 * Registers the sect system and ties it to `player.sect`.
 */
#include "qel/gameplay/sect/controller/SectSystem.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kSectModule =
    module("sect").singletons<SectSystem>().playerParts<SectSystem>({"player.sect"});
