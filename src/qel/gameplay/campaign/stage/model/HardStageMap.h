/*
 * Fits the shared map code to the hard stage through overrides: another config table, another key
 * for the points in the change, and its own road and picture. The points are made with the player,
 * who is reached through the owning stage. The map must therefore have its owner before the first
 * `sync`, which builds the points.
 */
#pragma once

#include "engine/nodes/Node.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/gameplay/campaign/stage/model/BaseStage.h"
#include "qel/gameplay/campaign/stage/model/HardStagePoint.h"

// A map of the hard stage. The server sends its points as `hardPoints`, and it hides no diamonds.
class HardStageMap : public BaseStageMap {
 public:
  // Set in the body, since a base class's field can't be in the initializer list.
  explicit HardStageMap(std::string mapId) : BaseStageMap(std::move(mapId)) { _showDiamondAnim = false; }

  std::string getConfigName() const override { return "StageHardMap"; }
  Ref<Node> createRouteView() const override {
    const std::string layout = StringFormat("asset/ui/HardMap_{}", getPointCount());
    return Layouts::load(Layouts::exists(layout) ? layout : "asset/ui/HardMap_3");
  }
  std::string getBgPath() const override {
    return StringFormat("asset/ui/stage/img_emeng_ditu_bt{}.png", getLookEnding());
  }
  std::vector<RouteStop> getBuildingStatePicsMap() const override { return {{30}, {60}, {90}, {120}}; }

 protected:
  Ref<BaseStagePoint> createPoint(const std::string& pointId) const override {
    return make<HardStagePoint>(pointId, getOwner()->getPlayer());
  }
  std::string_view getPointsKey() const override { return "hardPoints"; }
};
