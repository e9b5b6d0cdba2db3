#include "qel/gameplay/player/customdata/controller/CustomDataSystem.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kCustomDataModule = module("customdata")
                                                  .singletons<CustomDataSystem>()
                                                  .loginParts<CustomDataSystem>({"player.customData"})
                                                  .classes<CustomDataService>();
