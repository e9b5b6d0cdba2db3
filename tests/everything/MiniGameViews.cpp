#include "foundation/Json.h"
#include "tests/everything/ViewSamples.h"

namespace {

const Value kOnePlay = parseJson(R"({"id":"IR_Diamond","amount":10})");
const Value kPlaneRules = parseJson(R"(["MiniPlane_Rule_1","MiniPlane_Rule_2","MiniPlane_Rule_3"])");

const ViewSample kClubPlayOffer("ClubGameBuyTimesView", Value::map({{"costData", kOnePlay}, {"gameType", "PLANE"}}));
const ViewSample kEventPlayOffer("PlaneWarActivityBuyTimesView",
                                 Value::map({{"cost", kOnePlay}, {"activityId", "PlaneWar"}}));
const ViewSample kBubblePlayOffer("ProposalBuyTimesView", kOnePlay);
const ViewSample kDiveOffer("BuyDeepSeaTimesView",
                            parseJson(R"({"costId":"IR_Diamond","amountList":[10,20,40],"maxTimes":3})"));
const ViewSample kGameBoard("MiniGameRankView", parseJson(R"({"type":"PLANE","evn":1,"activityId":"PlaneWar"})"));
const ViewSample kPlaneRuleTip("PlaneWarRuleTipView", kPlaneRules);
const ViewSample kBubbleRuleTip("ProposalRuleView",
                                parseJson(R"(["MiniPropose_Rule_1","MiniPropose_Rule_2","MiniPropose_Rule_3"])"));
const ViewSample kPlanePause("PlaneWarActivityPauseView", parseJson(R"({"rewards":{"IR_Gold":900,"IR_Diamond":2}})"));
const ViewSample kGameResult("miniGameResultView",
                             parseJson(R"({"score":42,"best":30,"rewards":[{"code":"IR_Gold","amount":6300}]})"));
const ViewSample kPlaneRecord("PlaneWarActivityResultView",
                              parseJson(R"({"isWin":true,"isHightScore":true,"curScore":5230,
    "rewards":{"IR_Gold":2700,"IR_Diamond":4,"IM_Medal":1}})"));
const ViewSample kPlaneLoss("PlaneWarClubGameResultView",
                            parseJson(R"({"curScore":640,"hightScore":2400,"rewards":{}})"));
const ViewSample kPlaneGame("PlaneWarGameView", Value::map({{"pointId", "Plane_Event"}}));
const ViewSample kPlanePoint("PlaneWarStageView", Value::map({{"pointId", "Plane_Stage"}, {"stagePointId", "M03G02"}}));
const ViewSample kRunnerPoint("newBreakoutView", Value::map({{"pointId", "Break_Thief"}, {"stagePointId", "M03G01"}}));

// The button "claim" lies over the reward's icon, so a tap claims the reward instead of explaining it.
const MeantSo kClaimOverIcon("PlaneWarClubGameRewardsTipView", ".claim");
// The cards are drawn at random, and the numbers of their costs differ in width.
const MeantSo kCardEnergy("newBreakoutView", "energy#0.#0 stands");
// The thief is placed at the right edge when the run begins, and stays there if the window changes.
const MeantSo kRunners("newBreakoutView", ".field#0.#0.#1.");

}  // namespace
