#include "qel/gameplay/contests/wof/view/map/WOFFogLayer.h"

#include "foundation/Random.h"
#include "qel/gameplay/contests/wof/view/map/WOFCamera.h"
#include "qel/rules/wof/WOFKinds.h"

void WOFFogLayer::refresh() {
  WOFVec2<bool> isDense;
  for (const WOFCell cell : _context.camera->getVisibleCells())
    if (const auto state = _context.model->getAreaAndRangeState(cell); state && state->range == WOFRangeState::kLock)
      isDense[cell] = state->area != WOFAreaState::kUnlock;
  removeViewsIf(
      [&](WOFCell cell, const WOFFogView& view) { return !isDense.contains(cell) || isDense[cell] != view.isDense(); });
  for (const auto& [cell, dense] : isDense)
    if (!getView(cell)) addViewAt(cell, make<WOFFogView>(dense, getAreaFogOption(cell)));
}

const std::string& WOFFogLayer::getAreaFogOption(WOFCell cell) {
  return _clouds.try_emplace(cell, Random::shared().random(2) == 1 ? "yun1linshi.png" : "yun2linshi.png").first->second;
}
