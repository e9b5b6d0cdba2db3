#include "tests/everything/ViewSamples.h"

namespace {

const ViewSample kClubCard("ClubInfoTipView", Value::map({{"clubId", "townClub_2"}}));

}  // namespace
