#include "qel/gameplay/events/monthSignIn/controller/MonthSignInSystem.h"
#include "qel/gameplay/events/monthSignIn/service/MonthSignInService.h"
#include "qel/gameplay/events/monthSignIn/view/MonthSignInMediator.h"
#include "qel/gameplay/events/monthSignIn/view/MonthSignInPopups.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kMonthSignInModule =
    module("monthSignIn")
        .started<MonthSignInSystem>()
        .playerParts<MonthSignInSystem>({"player.monthSignIn"})
        .resets<MonthSignInSystem>({ResetId::kMonthSignIn})
        .classes<MonthSignInService>()
        .view<MonthSignInMediator>("MonthSignInView", "asset/ui/MonthSignIn.csb")
        .linked()
        .view<MonthSignInRecTipsMediator>("MonthSignInRecTipsView", "asset/ui/MonthSignInRecTips.csb")
        .view<MonthSignInShareMediator>("MonthSignInShareView", "asset/ui/MonthSignInShare.csb");
