#include "qel/gameplay/social/community/controller/ZTOperationSystem.h"
#include "qel/gameplay/social/community/view/ZTOperationMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kCommunityModule =
    module("community")
        .singletons<ZTOperationSystem>()
        .pushes<ZTOperationSystem>()
        .startsAfterLogin<ZTOperationSystem>()
        .classes<ZTOperationService>()
        .view<ZTOperationMediator>("ZTOperationView", "asset/ui/community.csb");
