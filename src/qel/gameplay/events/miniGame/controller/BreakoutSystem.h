/*
 * Reads the game settings of a campaign point into one Breakout and pushes the view for it. The
 * event carries only ids and the enter type, so the model has to be filled before the event goes
 * out.
 */
#pragma once

#include <string>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/events/miniGame/model/breakout/Breakout.h"
#include "qel/gameplay/events/miniGame/service/BreakoutService.h"
#include "vosk/Actor.h"

// Opens the lane runner for a point of the campaign.
class BreakoutSystem : public Actor {
 public:
  Breakout& getBreakout() { return _breakout; }
  BreakoutService* getBreakoutService() const { return _breakoutService.get(); }

  void tryEnterByStage(const std::string& pointId) {
    // Clearing comes before the check, so it happens even for a point without settings, which then
    // opens no view.
    _breakout.clearData();
    const Value& config = ConfigReader::getDataByNameIdAndKey("StagePoint", pointId, "PointGameConfig");
    if (!config) return;
    _breakout.setGamePoint(config);
    dispatch(ViewEvent(
        EVT_PUSH_VIEW, "newBreakoutView", {},
        Value::map(
            {{"pointId", config["point"]}, {"stagePointId", pointId}, {"enterType", BreakoutEnterType::kStage}})));
  }

 private:
  Inject<BreakoutService> _breakoutService{this};
  Breakout _breakout;
};
