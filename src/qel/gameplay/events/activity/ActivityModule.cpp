/*
 * Registers six kinds of events and describes the feature to the module framework. The constants
 * fill the registry of `ActivityModel` while static objects are initialized: each ties a `Type` of
 * "Activity" to a record class and a page class. Later `ActivityModel::createRecord` and
 * `findPage` read that registry. The module record names `ActivitySystem` as the receiver of the
 * player data, resets and pushes.
 */
#include "qel/base/systems/LoginTurn.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/events/activity/controller/MythActivitySystem.h"
#include "qel/gameplay/events/activity/controller/ResourceDoubleManager.h"
#include "qel/gameplay/events/activity/model/ActivityModel.h"
#include "qel/gameplay/events/activity/model/ExchangeActivity.h"
#include "qel/gameplay/events/activity/model/HeroBuffActivity.h"
#include "qel/gameplay/events/activity/model/LoopTaskActivity.h"
#include "qel/gameplay/events/activity/view/ActivityBoxMediator.h"
#include "qel/gameplay/events/activity/view/ActivityMediator.h"
#include "qel/gameplay/events/activity/view/pages/ExchangeActivityMediator.h"
#include "qel/gameplay/events/activity/view/pages/TaskActivityMediator.h"
#include "qel/gameplay/events/activity/view/pages/TextPages.h"
#include "qel/gameplay/player/develop/DevelopEvents.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "qel/rules/ActivityRules.h"
#include "vosk/ModuleRecord.h"

const ActivityKind<TaskActivity, TaskActivityMediator> kTaskKind("TASK");
// Differs from "TASK" only in its record class, since both kinds share one page class.
const ActivityKind<LoopTaskActivity, TaskActivityMediator> kLoopTaskKind("LOOPTASK");
const ActivityKind<ExchangeActivity, ExchangeActivityMediator> kExchangeKind("EXCHANGE");
const ActivityKind<BaseActivity, TextpanelActivityMediator> kTextKind("TEXT");
const ActivityKind<HeroBuffActivity, TextpanelActivityMediator> kHeroBuffKind("HEROBUFF");
// The type must stay equal to the string that `ResourceDoubleManager::refresh` looks up, or no
// drops are found to be multiplied.
const ActivityKind<BaseActivity, ResourceDoubleActivityMediator> kDoubleDropKind("RESOURCEDOUBLE");

// `extern` is needed because a `const` at namespace scope is otherwise local to its file.
extern const ModuleRecord kActivityModule =
    module("activity")
        .singletons<ActivitySystem, MythActivitySystem, ResourceDoubleManager>()
        .playerParts<ActivitySystem>({"player.activities"})
        .deletedParts<ActivitySystem>({"player.activities"})
        .resets<ActivitySystem>({ResetId::kActivity, ResetId::kEightDayLogin, ResetId::kRedpackRainReset})
        .pushes<ActivitySystem>()
        .startsAfterLogin<ActivitySystem>(ActivityRules::kFeature)
        .inTurn(LoginTurn::kActivity)
        .classes<ActivityService>()
        .command<ResourceDoubleRefreshCommond>(EVT_RESOURCEDOUBLE_REFRESH)
        .view<ActivityMediator>("ActivityView", "asset/ui/activity/hub.csb")
        .linked(ActivityRules::kFeature)
        .view<ActivityBoxMediator>("ActivityBoxView", "asset/ui/RewardBox.csb");
