/*
 * Registers HeritageSystem as a singleton and assigns it the `player.heritage` data.
 */
#include "qel/gameplay/heritage/controller/HeritageSystem.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kHeritageModule =
    module("heritage").singletons<HeritageSystem>().playerParts<HeritageSystem>({"player.heritage"});
