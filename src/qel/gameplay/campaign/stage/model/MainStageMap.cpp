/*
 * Builds a chapter's points and counts the key ones while doing so. Road layout, background and
 * animation stops are all chosen by that count, so they are right only after `buildPoints` has
 * run.
 */
#include "qel/gameplay/campaign/stage/model/MainStageMap.h"

#include "engine/nodes/Node.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/gameplay/campaign/stage/model/MainStagePoint.h"
#include "qel/gameplay/campaign/stage/model/StageHidePoint.h"

Ref<BaseStagePoint> MainStageMap::createPoint(const std::string& pointId) const {
  return make<MainStagePoint>(pointId);
}

// Also gives each point its order. A once-only point shows no number, and gets the order of the key point before it.
void MainStageMap::buildPoints() {
  BaseStageMap::buildPoints();
  // For the points key, key, once-only, key the orders are 1, 2, 2, 3.
  for (const Ref<BaseStagePoint>& point : getPoints()) {
    if (!point->isOnce()) ++_keyPointCount;
    point->setOrder(_keyPointCount);
  }
  const std::string hiddenId = _getConfig()["StageHidePoint"].asText();
  if (hiddenId.empty()) return;
  // Made after the loop, so the hidden point neither adds to the key points nor gets an order
  // there.
  _hidePoint = make<StageHidePoint>(hiddenId);
  adopt(_hidePoint);
}

Ref<Node> MainStageMap::createRouteView() const {
  const std::string layout = StringFormat("asset/ui/main_map_{}", _keyPointCount);
  return Layouts::exists(layout) ? Layouts::load(layout) : nullptr;
}

std::string MainStageMap::getBgPath() const {
  return StringFormat("asset/ui/stage/map_zhuxian_{}{}.png", _keyPointCount, getLookEnding());
}

std::vector<RouteStop> MainStageMap::getBuildingStatePicsMap() const {
  switch (_keyPointCount) {
    case 3: return {{55}, {20}};
    case 4: return {{30}, {60}, {90}};
    case 5: return {{30}, {60}, {90}, {120}};
    case 6: return {{20}, {58}, {80}, {120}, {148}};
    // Seven key points need six stops. In the fourth, the road arrives at frame 105, the side path
    // opens at 97, and the element stands at 140, 45.
    case 7: return {{20, 10}, {58}, {84}, {105, 97, {140, 45}}, {159}, {180, 168, {140, 35}}};
    default:
      return {
          {20, 10}, {79, 49}, {129, 90, {140, 30}}, {146}, {186, 156, {140, 30}}, {234, 204}, {255, 244, {140, 35}}};
  }
}
