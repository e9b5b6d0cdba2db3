#include "tests/everything/ViewSamples.h"

namespace {

const ViewSample kLoginBox(
    "EightLoginRewardView",
    Value::map({{"rewards",
                 Value::map({{"Content", Value::list({Value::map({{"code", "IR_Gold"}, {"amount", 500}})})}})},
                {"str", "Yours on login day 4"}}));
const ViewSample kWarmUp(
    "RecoverStaminaPopView",
    Value::map({{"powerAmount", 60}, {"costNum", 20}, {"index", 1}, {"activityId", "FreeStamina"}}));

}  // namespace
