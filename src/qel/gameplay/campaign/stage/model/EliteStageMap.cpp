/*
 * Chooses an elite map's road, picture and animation stops by its number of points, so the points
 * must be built before these are asked for.
 */
#include "qel/gameplay/campaign/stage/model/EliteStageMap.h"

#include "engine/nodes/Node.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/gameplay/campaign/stage/model/EliteStagePoint.h"

Ref<BaseStagePoint> EliteStageMap::createPoint(const std::string& pointId) const {
  return make<EliteStagePoint>(pointId);
}

Ref<Node> EliteStageMap::createRouteView() const {
  const std::string layout = StringFormat("asset/ui/EliteMap_{}.csb", getPointCount());
  return Layouts::load(Layouts::exists(layout) ? layout : "asset/ui/EliteMap_default.csb");
}

// Maps with 3 and 5 points share picture 3, and 4 points have their own. Other counts get an empty
// path.
std::string EliteStageMap::getBgPath() const {
  const int points = getPointCount();
  if (points < 3 || points > 5) return {};
  return StringFormat("asset/ui/stage/img_zhuxian_jy_map{}{}.png", points == 4 ? 4 : 3, getLookEnding());
}

std::vector<RouteStop> EliteStageMap::getBuildingStatePicsMap() const {
  // There is one stop fewer than points: 3 points have stops at frames 60 and 120. The default
  // fits 5 points.
  switch (getPointCount()) {
    case 3: return {{60}, {120}};
    case 4: return {{30}, {60}, {90}};
    default: return {{30}, {60}, {90}, {120}};
  }
}
