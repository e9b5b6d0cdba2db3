#pragma once

#include <string>

#include "qel/gameplay/events/miniGame/view/plane/PlaneWarBaseMediator.h"

// The plane war at a point of the campaign: count, run, result, and back. Takes {`pointId`: the level, `stagePointId`}.
class PlaneWarStageMediator : public PlaneWarBaseMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 protected:
  // Returns to the screen that this one has replaced.
  void leave() override;

 private:
  void begin();
  void onPause(const Event& event);
  void onGameOver(const Event& event);

  std::string _stagePointId;
};
