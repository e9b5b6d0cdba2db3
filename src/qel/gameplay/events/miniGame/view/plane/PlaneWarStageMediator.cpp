#include "qel/gameplay/events/miniGame/view/plane/PlaneWarStageMediator.h"

#include "engine/stage/Stage.h"
#include "qel/base/server/Request.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/events/miniGame/MiniGameEvents.h"
#include "qel/gameplay/events/miniGame/controller/MiniGameSystem.h"
#include "qel/gameplay/events/miniGame/controller/PlaneWarSystem.h"
#include "qel/rules/stage/StageRules.h"

void PlaneWarStageMediator::setupUIViewHierarchy(const Value& data) {
  PlaneWarBaseMediator::setupUIViewHierarchy(data);
  initData(data);
  _stagePointId = data["stagePointId"].asText();
  mapEventListener(EVT_PLANEWAR_STAGE_PAUSE, &PlaneWarStageMediator::onPause);
  mapEventListener(EVT_PLANEWAR_GAMEOVER, &PlaneWarStageMediator::onGameOver);
  mapEventListener(EVT_PLANEWAR_STAGE_RESUME, &PlaneWarStageMediator::resume);
  mapEventListener(EVT_PLANEWAR_STAGE_CLOSE, &PlaneWarStageMediator::leave);
  mapEventListener(EVT_PLANEWAR_RSTARTGAME, &PlaneWarStageMediator::begin);
  begin();
}

void PlaneWarStageMediator::begin() {
  if (!_miniGameSystem->mayBegin()) return Stage::atFrameEnd(whileAlive([this] { leave(); }));
  _miniGameSystem->requestStageGameBegin(_stagePointId, whileAlive([this](const Response& response) {
                                           if (!response.isSuccess()) return leave();
                                           rCreateGameView();
                                           startRun();
                                         }));
}

void PlaneWarStageMediator::onPause(const Event& event) {
  showPause(
      "miniGamePauseView", Value(event.getData()).set("isFree", true),
      [this] { dispatch(Event(EVT_PLANEWAR_STAGE_RESUME)); }, [this] { dispatch(Event(EVT_PLANEWAR_STAGE_CLOSE)); });
}

void PlaneWarStageMediator::onGameOver(const Event& event) {
  setPopPasueTip(true);
  const auto onClosed = whileAlive([this](const Value& answer) {
    dispatch(Event(answer["again"].isOn() ? EVT_PLANEWAR_RSTARTGAME : EVT_PLANEWAR_STAGE_CLOSE));
  });
  _miniGameSystem->requestStageGameFinish(_stagePointId, event.getData(),
                                          whileAlive([this, onClosed](const Response& response) {
                                            if (!response.isSuccess()) return leave();
                                            dispatch(PopupEvent("miniGameResultView", response.data, onClosed, 156));
                                          }));
}

void PlaneWarStageMediator::leave() {
  const std::string& replaced = getPlaneWarSystem()->getPlaneWarStage().getReplacedView();
  if (replaced.empty()) return dismiss();
  dispatch(
      ViewEvent(EVT_SWITCH_VIEW, replaced, {}, Value::map({{"mapId", StageRules::findPoint(_stagePointId)->map->id}})));
}
