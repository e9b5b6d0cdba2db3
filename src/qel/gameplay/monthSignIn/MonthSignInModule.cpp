#include "qel/gameplay/monthSignIn/controller/MonthSignInSystem.h"
#include "qel/gameplay/monthSignIn/service/MonthSignInService.h"
#include "qel/gameplay/monthSignIn/view/MonthSignInMediator.h"
#include "qel/gameplay/monthSignIn/view/MonthSignInPopups.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kMonthSignInModule =
    module("monthSignIn")
        .singletons<MonthSignInSystem>()
        .classes<MonthSignInService>()
        .view<MonthSignInMediator>("MonthSignInView", "asset/ui/MonthSignIn.csb")
        .linked()
        .view<MonthSignInRecTipsMediator>("MonthSignInRecTipsView", "asset/ui/MonthSignInRecTips.csb")
        .view<MonthSignInShareMediator>("MonthSignInShareView", "asset/ui/MonthSignInShare.csb");
