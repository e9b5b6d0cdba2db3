/*
 * Offers a replay once more, or the way back to where it was opened. The ids in `params` serve
 * both: they request the report again, and they tell the main scene which point to show. Sound is
 * stopped when the popup is disposed of, whichever way the player leaves.
 */
#include "qel/gameplay/campaign/stage/view/result/StageRecordResultMediator.h"

#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/TapAnywhere.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"
#include "qel/utils/qelAudio.h"

void StageRecordResultMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  letTapAnywhere(*this);
  _params = data["params"];
  bindWidget<TwoLevelViceButton>("main.btn_replay", {.text = Strings::get("Stage_Again"),
                                                     .onClick = bind(&StageRecordResultMediator::onClickReplay)});
}

void StageRecordResultMediator::onClickReplay() {
  _stageSystem->requestStageRankReport(_params["rid"].asText(), _params["pointId"].asText(),
                                       _params["teamId"].asText());
}

void StageRecordResultMediator::close(const Value& data) {
  // Outside the battle scene there is no scene to leave, so the popup just closes.
  if (getCurrentSceneMediator()->getViewName() != "battleScene") return QelPopupViewMediator::close(data);
  Value wayBack = Value::map({{"showRankView", true}, {"viewName", "stageView"}, {"pointId", _params["pointId"]}});
  // If the point isn't found, the player still gets to the stage view, but without the point's own
  // popup.
  if (const BaseStagePoint* point = _stageSystem->getPointById(_params["pointId"].text()))
    wayBack.set("popView", point->getPointDetailViewName());
  dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene", {}, wayBack));
}

void StageRecordResultMediator::onDispose() {
  qelAudio::stopAll();
  QelPopupViewMediator::onDispose();
}
