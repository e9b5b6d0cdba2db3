/*
 * Registers the poster: a single shared system that is also listed to start after login, in the
 * turn `LoginTurn::kPoster`, its service, and the mediator and layout behind the view
 * "PailiantuView".
 */
#include "qel/base/systems/LoginTurn.h"
#include "qel/gameplay/poster/controller/PailiantuSystem.h"
#include "qel/gameplay/poster/service/PailiantuService.h"
#include "qel/gameplay/poster/view/PailiantuMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kPosterModule = module("poster")
                                              .singletons<PailiantuSystem>()
                                              .startsAfterLogin<PailiantuSystem>()
                                              .inTurn(LoginTurn::kPoster)
                                              .classes<PailiantuService>()
                                              .view<PailiantuMediator>("PailiantuView", "asset/ui/Pailiantu.csb");
