#pragma once

#include "qel/gameplay/campaign/stage/model/BaseStagePoint.h"

// A point of the main stage. A once-only point lies beside the road, isn't numbered, and can be won a single time.
class MainStagePoint : public BaseStagePoint {
 public:
  explicit MainStagePoint(std::string pointId) : BaseStagePoint(std::move(pointId), "StagePoint") {}

  bool isOnce() const override { return getConfig()["Kind"] == "ONCE"; }
  std::string getPointDetailViewName() const override {
    return isOnce() ? "oncePointDetailView" : BaseStagePoint::getPointDetailViewName();
  }
};
