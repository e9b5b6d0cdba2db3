#include "qel/base/systems/LoginTurn.h"
#include "qel/gameplay/lobby/news/controller/NewsSystem.h"
#include "qel/gameplay/lobby/news/service/NewsService.h"
#include "qel/gameplay/lobby/news/view/NewsMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kNewsModule = module("news")
                                            .singletons<NewsSystem>()
                                            .startsAfterLogin<NewsSystem>()
                                            .inTurn(LoginTurn::kNews)
                                            .classes<NewsService>()
                                            .view<NewsMediator>("newsView", "asset/ui/News.csb")
                                            .linked();
