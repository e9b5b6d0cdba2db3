#include "tests/everything/ViewSamples.h"

const ViewSample kBagUse("bagUseView", Value::map({{"itemId", "IM_ChestSelect"}}));
const ViewSample kLevelUp("PlayerLevelupView",
                          Value::map({{"levelupBackup",
                                       Value::map({{"level", 59}, {"power", 240}, {"recoveryPowerLimit", 178}})}}));
const ViewSample kDownloadHelp("SettingDownloadPopup",
                               Value::map({{"tips", "Voices and pictures load while you play."}}));
const ViewSample kTaskBox("TaskBoxView",
                          Value::map({{"liveness", 20}, {"rewardId", "Box_Day1"}, {"descId", "Task_BoxDesc"}}));
const ViewSample kSignInShare("MonthSignInShareView", Value::map({{"day", 7}}));
const ViewSample kSignInTips("MonthSignInRecTipsView",
                             Value::map({{"vip", 3}, {"reward", Value::map({{"code", "IR_Gold"}, {"amount", 500}})}}));
