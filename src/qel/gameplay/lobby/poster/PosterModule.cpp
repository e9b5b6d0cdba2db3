#include "qel/base/systems/LoginTurn.h"
#include "qel/gameplay/lobby/poster/controller/PailiantuSystem.h"
#include "qel/gameplay/lobby/poster/service/PailiantuService.h"
#include "qel/gameplay/lobby/poster/view/PailiantuMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kPosterModule = module("poster")
                                              .singletons<PailiantuSystem>()
                                              .startsAfterLogin<PailiantuSystem>()
                                              .inTurn(LoginTurn::kPoster)
                                              .classes<PailiantuService>()
                                              .view<PailiantuMediator>("PailiantuView", "asset/ui/Pailiantu.csb");
