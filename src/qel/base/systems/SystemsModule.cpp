/*
 * Registers both keepers as singletons of a module that belongs to "__startup__".
 */
#include "qel/base/systems/Conditionkeeper.h"
#include "qel/base/systems/SystemKeeper.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kSystemsModule =
    module("systems").partOf("__startup__").singletons<Conditionkeeper, SystemKeeper>();
