#include "qel/gameplay/develop/controller/DevelopSystem.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kDevelopModule = module("develop")
    .singletons<DevelopSystem>();
