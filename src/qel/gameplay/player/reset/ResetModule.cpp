#include "qel/gameplay/player/reset/controller/ResetSystem.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kResetModule =
    module("reset").singletons<ResetSystem>().classes<ResetService>().pushes<ResetSystem>();
