#include "qel/gameplay/contests/wof/view/map/WOFGridLayer.h"

#include <algorithm>
#include <set>
#include <utility>

#include "engine/nodes/Text.h"
#include "qel/gameplay/contests/wof/view/map/WOFCamera.h"
#include "qel/rules/wof/WOFAtlas.h"

WOFGridView::WOFGridView(const WOFGrid& grid) : _logicPos(grid.getLogicPos()) {
  // What stands on the cell reaches above its diamond.
  const auto ground = make<Image>(grid.getGridProtype()->getImg());
  ground->setAnchorPoint({0.5f, 51 / std::max(ground->getHeight(), 1.f)});
  addChild(ground);
  if (grid.getGridProtype()->getResources().empty()) return;
  const auto level = make<Text>(std::to_string(grid.getGridProtype()->getLevel()), 15.f);
  level->setLook({.outline = TextLook::Outline{Color::hex(0x2b3a2a), 2}});
  level->setPosition(0, -33);
  addChild(level, 2);
}

void WOFGridView::refresh(const WOFMap& map) {
  const std::string& owner = map.getMapGrid(_logicPos)->getOwner();
  if (std::exchange(_owner, owner) == owner) return;
  if (_rim) _rim->removeFromParent();
  if (owner.empty()) return;
  _rim = make<Image>(map.isOwn(_logicPos) ? "wof_rim_own.png" : "wof_rim_other.png");
  addChild(_rim, 1);
}

void WOFGridLayer::refreshGridViews() {
  const WOFMap& map = *_context.model;
  std::set<WOFCell> wanted;
  for (const WOFCell visible : _context.camera->getVisibleCells())
    for (const WOFCell cell : WOFAtlas::get().getCovered(visible))
      if (map.getMapGrid(cell)) wanted.insert(cell);
  for (const WOFGrid* grid : map.getGridsByRid(map.getMapInf().getRid())) wanted.insert(grid->getLogicPos());

  removeViewsIf([&](WOFCell cell, const WOFGridView&) { return !wanted.contains(cell); });
  for (const WOFCell cell : wanted) {
    WOFGridView* view = getView(cell);
    (view ? view : addViewAt(cell, make<WOFGridView>(*map.getMapGrid(cell))))->refresh(map);
  }
}
