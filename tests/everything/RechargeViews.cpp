#include "foundation/Json.h"
#include "tests/everything/ViewSamples.h"

namespace {

const ViewSample kBoughtGold("BuyGoldSuccView", parseJson(R"({"result":[{"daimond":0,"gold":10000},
    {"daimond":20,"gold":20000,"critical":2},{"daimond":20,"gold":10000}]})"));
const ViewSample kMemberFrame("rechargeMemberPopView", parseJson(R"({"title":"Member's frame","hasBuyTimes":true,
    "tips":"Member_Frame_Tips","frameId":"FrameMember","type":"MEMBER","bizId":"Member"})"));

}  // namespace
