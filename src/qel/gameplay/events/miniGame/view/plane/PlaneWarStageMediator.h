#pragma once

#include <string>

#include "qel/gameplay/events/miniGame/view/plane/PlaneWarBaseMediator.h"

// The plane war at a point of the campaign, {`pointId`, `stagePointId`}: count, run, result, and back.
class PlaneWarStageMediator : public PlaneWarBaseMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 protected:
  // To the screen that it replaced.
  void leave() override;

 private:
  void begin();
  void onPause(const Event& event);
  void onGameOver(const Event& event);

  std::string _stagePointId;
};
