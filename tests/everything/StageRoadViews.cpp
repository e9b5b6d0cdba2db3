#include "qel/base/config/ConfigReader.h"
#include "qel/base/game/QelGame.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"
#include "qel/gameplay/shared/popups/AdventureConfirmPopupMediator.h"
#include "tests/everything/ViewSamples.h"
#include "vosk/Injector.h"

static Ref<BaseStagePoint> findRoadPoint(QelGame& game, const char* pointId) {
  return Ref<BaseStagePoint>(game.getInjector()->getInstance<StageSystem>()->getPointById(pointId));
}

static Value withHardPoint(QelGame& game) { return Value::map({{"point", findRoadPoint(game, "HM01P03")}}); }

static const ViewSample kHardPoint("HardPointDetailView", withHardPoint);
static const ViewSample kHardEmbattle("HardStageEmbattleView", withHardPoint);
static const ViewSample kAdventureCall("adventureCallPeopleView",
                                       [](QelGame& game) { return Value(findRoadPoint(game, "AM02P01")); });
static const ViewSample kAdventureConfirm("AdventureConfirmView", [](QelGame&) {
  return AdventureConfirmPopupMediator::ask("Adventure_Tips_FillBox", {}).set("cost", 10);
});
static const ViewSample kEventPointReward("descRewardView", Value::map({{"eventPointId", "EM01_Manual"},
                                                                        {"skillId", "Egg_Guard"},
                                                                        {"rewardId", "Egg_Manual"},
                                                                        {"text", "EventPoint_Manual"}}));
static const ViewSample kEventPointBuff("EventPointsGetBuffView", Value::map({{"skillId", "Egg_Vigour"}}));
static const ViewSample kCompanion("SorveluEventPopView", [](QelGame&) {
  return Value::map({{"config", ConfigReader::getConfigValue("Egg_Sorvelu")}});
});
