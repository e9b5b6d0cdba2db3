#pragma once

#include "qel/gameplay/campaign/stage/model/BaseStageMap.h"

// A chapter of the main stage. The number of its key points, which are all but the once-only ones, decides which road
// and picture it has.
class MainStageMap : public BaseStageMap {
 public:
  explicit MainStageMap(std::string mapId) : BaseStageMap(std::move(mapId)) {}

  int getKeyPointCount() const { return _keyPointCount; }
  BaseStagePoint* getHidePoint() const override { return _hidePoint.get(); }

  Ref<Node> createRouteView() const override;
  std::string getBgPath() const override;
  std::vector<RouteStop> getBuildingStatePicsMap() const override;

 protected:
  Ref<BaseStagePoint> createPoint(const std::string& pointId) const override;
  void buildPoints() override;
  bool keepsLastStates() const override { return true; }

 private:
  int _keyPointCount = 0;
  Ref<BaseStagePoint> _hidePoint;
};
