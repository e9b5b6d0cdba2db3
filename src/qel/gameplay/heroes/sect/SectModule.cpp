#include "qel/gameplay/heroes/sect/controller/SectSystem.h"
#include "qel/gameplay/heroes/sect/view/SectMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kSectModule = module("sect")
                                            .singletons<SectSystem>()
                                            .playerParts<SectSystem>({"player.sect"})
                                            .view<SectMediator>("SectView", "asset/ui/sect/main.csb")
                                            .linked("Sect_System");
