#include "qel/gameplay/lobby/strong/controller/StrongSystem.h"
#include "qel/gameplay/lobby/strong/view/BeStrongMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kStrongModule = module("strong")
                                              .singletons<StrongSystem>()
                                              .view<BeStrongMediator>("beStrongView", "asset/ui/be_strong.csb")
                                              .linked();
