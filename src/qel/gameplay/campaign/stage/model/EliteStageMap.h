#pragma once

#include "qel/gameplay/campaign/stage/model/BaseStageMap.h"

// A map of the elite stage: every point is numbered, and none is hidden.
class EliteStageMap : public BaseStageMap {
 public:
  explicit EliteStageMap(std::string mapId) : BaseStageMap(std::move(mapId)) {}

  Ref<Node> createRouteView() const override;
  std::string getBgPath() const override;
  std::vector<RouteStop> getBuildingStatePicsMap() const override;

 protected:
  Ref<BaseStagePoint> createPoint(const std::string& pointId) const override;
};
