/*
 * Registers the reset system, its service and its server pushes.
 */
#include "qel/gameplay/reset/controller/ResetSystem.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kResetModule =
    module("reset").singletons<ResetSystem>().classes<ResetService>().pushes<ResetSystem>();
