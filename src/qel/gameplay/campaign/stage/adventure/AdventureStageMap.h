#pragma once

#include "engine/nodes/Node.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureStagePoint.h"
#include "qel/gameplay/campaign/stage/model/BaseStageMap.h"

// A region of the adventure's road. It has no page of its own. Its `Light` chooses the version of the picture behind
// the road.
class AdventureStageMap : public BaseStageMap {
 public:
  explicit AdventureStageMap(std::string mapId) : BaseStageMap(std::move(mapId)) { _showDiamondAnim = false; }

  std::string getConfigName() const override { return "StageAdventureMap"; }
  Ref<Node> createRouteView() const override { return nullptr; }
  std::string getBgPath() const override {
    const std::string light = _getConfig()["Light"].asText();
    return "asset/scene/bg_adv_linshi_2" + (light.empty() ? "" : "_" + light) + ".png";
  }
  std::vector<RouteStop> getBuildingStatePicsMap() const override { return {}; }

 protected:
  Ref<BaseStagePoint> createPoint(const std::string& pointId) const override {
    return make<AdventureStagePoint>(pointId);
  }
};
