#include "foundation/Json.h"
#include "qel/base/game/QelGame.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"
#include "tests/everything/ViewSamples.h"
#include "vosk/Injector.h"

static Ref<BaseStagePoint> findStagePoint(QelGame& game, const char* pointId) {
  return Ref<BaseStagePoint>(game.getInjector()->getInstance<StageSystem>()->getPointById(pointId));
}

static ViewSample::Make withStagePoint(const char* pointId) {
  return [pointId](QelGame& game) { return Value::map({{"point", findStagePoint(game, pointId)}}); };
}

static const char* const kStageRewards = R"({"playerExp":20,"goldReward":900,"itemRewards":[
    {"code":"IR_Diamond","amount":30},{"code":"IM_ExpDrug1","amount":1},{"code":"IM_Bandage","amount":2}]})";

static const ViewSample kStagePoint("stagePointDetailView", withStagePoint("M03P03"));
static const ViewSample kOncePoint("oncePointDetailView", withStagePoint("M02P06"));
static const ViewSample kStageSupportRule("StageSupportRuleView", withStagePoint("M02P06"));
static const ViewSample kStagePointRank("StagePointRankView", Value::map({{"pointId", "M02P02"}}));
static const ViewSample kStageNotice("stageElementBoardView", Value::map({{"text", "Stage_Board_M01P02"}}));
static const ViewSample kStageQuestion("StageAnswerTipView", [](QelGame& game) {
  return Value::map({{"config", findStagePoint(game, "M03P03")->getBox()->getConfig()}});
});
static const ViewSample kStageBox("stagePointBoxView", [](QelGame& game) {
  return Value::map({{"box", Ref<StagePointBox>(findStagePoint(game, "EM01P02")->getBox())}});
});
static const ViewSample kStageSweep("mainStageWipeView", [](QelGame& game) {
  const Value wipe = parseJson(kStageRewards);
  return withStagePoint("M03P01")(game)
      .set("wipes", Value::list({wipe, wipe, wipe, wipe}))
      .set("wipeTarget", parseJson(R"({"id":"IM_Bandage","count":16,"getCount":8})"));
});
static const ViewSample kStageWin("StageWinView", [](QelGame&) {
  return Value::map({{"pointId", "M03P01"},
                     {"data", parseJson(R"({"stars":{"1":true,"3":true}})").set("rewards", parseJson(kStageRewards))}});
});
static const ViewSample kStageDefeat(
    "NewStageLoseView", parseJson(R"({"bossModelId":"Model_M014","responseData":{"hp":310,"hpTotal":1000}})"));
