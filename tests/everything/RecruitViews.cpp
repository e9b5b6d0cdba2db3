#include "foundation/Json.h"
#include "qel/base/game/QelGame.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"
#include "tests/everything/ViewSamples.h"
#include "vosk/Injector.h"

namespace {

Ref<BaseActivity> findSampleDrawEvent(QelGame& game, std::string_view type) {
  return Ref<BaseActivity>(game.getInjector()->getInstance<ActivitySystem>()->getActivityByType(type));
}

ViewSample::Make drawEventOfType(std::string_view type, const char* more = "{}") {
  return [=](QelGame& game) {
    const Ref<BaseActivity> event = findSampleDrawEvent(game, type);
    return parseJson(more).set("activityId", event ? event->getId() : "");
  };
}

const ViewSample kRecruitHeroBox("HeroBoxActivityView", drawEventOfType("SOULBOX"));
const ViewSample kRecruitRateUp("LimitHeroUpView", drawEventOfType("TIMELIMITUP"));
const ViewSample kRecruitRateUpBoxes("LimitHeroBoxView", drawEventOfType("TIMELIMITUP"));
const ViewSample kRecruitPrizes("PrizeLimitRecruitView", drawEventOfType("PRIZERECRUIT"));
const ViewSample kRecruitPrizeHero("LimitRecruitHeroView", drawEventOfType("PRIZERECRUIT"));
const ViewSample kRecruitPrizeRules("LimitRecruitRuleView", drawEventOfType("PRIZERECRUIT"));
const ViewSample kRecruitFormation("LimitRecruitFormationView",
                                   [](QelGame& game) { return Value(findSampleDrawEvent(game, "PRIZERECRUIT")); });
const ViewSample kRecruitPrizeResult("LimitRecruitResultView", drawEventOfType("PRIZERECRUIT", R"(
    {"drawId":"DrawCard_Prize_1","rewards":[{"code":"IF_H009","amount":10}]})"));

const ViewSample kRecruitDiamondResult("recruitHeroDiamondResultView", parseJson(R"({"rewards":[
    {"code":"IF_H001","amount":5},{"code":"H015","targetItemId":"IF_H015","amount":5},{"code":"IM_StarDust","amount":3},
    {"code":"H003","targetItemId":"IF_H003","amount":15},{"code":"IM_ExpDrug3","amount":3},{"code":"IF_H102","amount":3}]})"));
const ViewSample kRecruitGoldResult("recruitHeroGoldResultView",
                                    parseJson(R"({"recruitId":"DrawCard_Gold_10","rewards":[
    {"code":"IF_H001","amount":1},{"code":"IM_Milk","amount":1},{"code":"IM_DiamondDrawFrag","amount":1}]})"));
const ViewSample kRecruitEquipResult("RecruitEquipResultView", parseJson(R"({"data":{"recruitId":"DrawCard_Equip_10",
    "rewards":[{"type":2,"code":"E002","amount":1},{"type":1,"code":"IM_EquipStoneSSR","amount":1},
               {"type":2,"code":"E001","sourceType":2,"targetItemId":"IR_Equip","amount":5}]}})"));
const ViewSample kRecruitEntrance("recruitShowHeroView", parseJson(R"({"heroData":{"type":3,"code":"H228"}})"));
const ViewSample kRecruitShowcase("RecruitShowEquipmentView", parseJson(R"({"data":{"type":2,"code":"E_UR_11"}})"));

const ViewSample kRecruitTip("RecruitHeroTipView",
                             parseJson(R"({"tipType":5,"eventData":{"haveItemCount":3,"needItemCount":7}})"));
const ViewSample kRecruitBoxDetail("recruitHeroBoxDetailView",
                                   parseJson(R"({"boxData":{"times":40,"rewardId":"Draw_Box40"},"recruitTimes":25})"));
const ViewSample kRecruitPreview("recruitHeroPreviewView",
                                 parseJson(R"({"rewardConfig":[{"type":"CONTENT","content":"Diamond"}]})"));

}  // namespace
