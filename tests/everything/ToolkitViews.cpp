#include "tests/everything/ViewSamples.h"

namespace {

const Value kGold = Value::map({{"code", "IR_Gold"}, {"amount", 500}});

const ViewSample kAlert("alertView",
                        Value::map({{"title", "Leave?"}, {"sureBtn", Value::map()}, {"cancelBtn", Value::map()}}));
const ViewSample kItemTips("ItemTipsView", Value::map({{"info", Value::map({{"id", "IR_Gold"}})}}));
const ViewSample kReward("getRewardView", Value::map({{"rewards", Value::list({kGold})}}));
const ViewSample kSource("SourceView", Value::map({{"id", "IR_Gold"}, {"needNum", 3}}));

}  // namespace
