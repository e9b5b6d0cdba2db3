#include "tests/everything/ViewSamples.h"

const ViewSample kBagUse("bagUseView", Value::map({{"itemId", "IM_ChestSelect"}}));
const ViewSample kTaskBox("TaskBoxView",
                          Value::map({{"liveness", 20}, {"rewardId", "Box_Day1"}, {"descId", "Task_BoxDesc"}}));
const ViewSample kSignInShare("MonthSignInShareView", Value::map({{"day", 7}}));
const ViewSample kSignInTips("MonthSignInRecTipsView",
                             Value::map({{"vip", 3}, {"reward", Value::map({{"code", "IR_Gold"}, {"amount", 500}})}}));
