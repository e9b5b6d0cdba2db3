#include "foundation/Json.h"
#include "tests/everything/ViewSamples.h"

namespace {

const ViewSample kArenaSweep(
    "ArenaWipeView", parseJson(R"({"times":4,"defenderRankInfo":{"avatarId":"H002","nickname":"AutumnSparrow"}})"));
const ViewSample kArenaHelper("ArenaWorshipResultView", Value::map({{"id", "H002"}}));
const ViewSample kArenaTicket("ArenaBuyTimeTipView", Value::map({{"useTicket", true}}));

}  // namespace
