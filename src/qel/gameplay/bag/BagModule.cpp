#include "qel/gameplay/bag/controller/BagSystem.h"
#include "qel/gameplay/bag/service/BagService.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kBagModule = module("bag")
    .singletons<BagSystem>()
    .classes<BagService>();
