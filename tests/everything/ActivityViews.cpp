#include "tests/everything/ViewSamples.h"

namespace {

const ViewSample kActivityBox("ActivityBoxView", Value::map({{"rewardId", "1"}, {"tips", "After three laps"}}));

}  // namespace
