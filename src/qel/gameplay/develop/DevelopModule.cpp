/*
 * Registers the develop module, with `DevelopSystem` as a singleton and `DiffCommand` bound to
 * EVT_SYNCHRONIZE_DIFF.
 */
#include "qel/base/server/ServerEvents.h"
#include "qel/gameplay/develop/controller/DevelopSystem.h"
#include "qel/gameplay/develop/controller/DiffCommand.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kDevelopModule = module("develop")
    .singletons<DevelopSystem>()
    .command<DiffCommand>(EVT_SYNCHRONIZE_DIFF);
