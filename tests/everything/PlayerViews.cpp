#include "tests/everything/ViewSamples.h"

const ViewSample kBagUse("bagUseView", Value::map({{"itemId", "IM_ChestSelect"}}));
const ViewSample kTaskBox("TaskBoxView",
                          Value::map({{"liveness", 20}, {"rewardId", "Box_Day1"}, {"descId", "Task_BoxDesc"}}));
