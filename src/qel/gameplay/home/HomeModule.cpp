/*
 * Registers the home screen and the popup for new systems under the names by which other code
 * opens them.
 */
#include "qel/gameplay/home/view/HomeMediator.h"
#include "qel/gameplay/home/view/NewSystemMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kHomeModule = module("home")
                                            .view<HomeMediator>("homeView", "asset/ui/Home.csb")
                                            .view<NewSystemMediator>("NewSystemView", "asset/ui/NewSystem.csb");
