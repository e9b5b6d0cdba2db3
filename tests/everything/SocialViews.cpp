#include "tests/everything/ViewSamples.h"

const ViewSample kChannels("chooseChannelView", Value::map({{"1", true}, {"2", true}}));
const ViewSample kReportPlayer("ChatReportPlayerView", Value::map({{"record", Value::map({{"id", "town_1"}})}}));
const ViewSample kSchoolGoals("SchoolRankRewardView", Value::map({{"tabIndex", 2}, {"rankType", 54}}));

// Each takes the taps at the rim of what lies on it.
const MeantSo kReportField("ChatReportPlayerView", "main.field");
const MeantSo kTickerGlass("homeView", "ticker.bg");
