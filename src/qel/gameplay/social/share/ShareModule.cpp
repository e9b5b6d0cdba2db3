/*
 * Registers sharing with the app: `ShareSystem`, the service it sends requests through, and two
 * views, each with its name and layout.
 */
#include "qel/gameplay/social/share/controller/ShareSystem.h"
#include "qel/gameplay/social/share/service/ShareSevice.h"
#include "qel/gameplay/social/share/view/GetRewardShareMediator.h"
#include "qel/gameplay/social/share/view/ShareMeidator.h"
#include "vosk/ModuleRecord.h"

// `extern` is needed, as a namespace-level `const` is otherwise private to its source file.
extern const ModuleRecord kShareModule =
    module("share")
        .started<ShareSystem>()
        .classes<ShareSevice>()
        .view<GetRewardShareMediator>("getRewardShareView", "asset/ui/GetRewardShare.csb")
        .view<ShareMeidator>("shareView", "asset/ui/Share.csb")
        .linked();
