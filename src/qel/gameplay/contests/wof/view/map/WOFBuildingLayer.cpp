#include "qel/gameplay/contests/wof/view/map/WOFBuildingLayer.h"

#include <algorithm>

#include "engine/widgets/Layouts.h"
#include "qel/gameplay/contests/wof/model/map/WOFMap.h"
#include "qel/gameplay/contests/wof/view/map/WOFLayerManager.h"
#include "qel/rules/wof/WOFAtlas.h"

WOFBuildingView::WOFBuildingView(const WOFBuilding& building, bool isOwn) : _owner(building.getOwner()) {
  const auto picture = make<Image>(building.getImg());
  picture->setAnchorPoint({0.5f, 0.32f});
  addChild(picture);
  const Ref<Node> plate = Layouts::load("asset/ui/WOFBuildingName.csb");
  plate->setText("txt_name", building.getName());
  plate->child<Image>("img_plate")->setPicture(isOwn ? "wof_plate_own.png" : "wof_plate_other.png");
  plate->setPosition(0, -picture->getHeight() * 0.3f);
  addChild(plate);
}

bool WOFBuildingLayer::hasGround(const WOFBuilding& building) const {
  return std::ranges::all_of(WOFAtlas::get().getCovered(building.getLogicPos()),
                             [this](WOFCell cell) { return _context.layers->grids->getGridView(cell) != nullptr; });
}

void WOFBuildingLayer::refreshBuildingViews() {
  const WOFMap& map = *_context.model;
  removeViewsIf([&](WOFCell cell, const WOFBuildingView& view) {
    const WOFBuilding* building = map.getMapBuilding(cell);
    return !building || !view.shows(*building) || !hasGround(*building);
  });
  for (const auto& [cell, building] : map.getMapBuildings())
    if (!getView(cell) && hasGround(building)) addViewAt(cell, make<WOFBuildingView>(building, map.isOwn(cell)));
}

void WOFItemLayer::refreshItems() {
  auto isShown = [this](WOFCell cell) {
    return _context.model->getItem(cell) && _context.layers->grids->getGridView(cell);
  };
  removeViewsIf([&](WOFCell cell, const Image&) { return !isShown(cell); });
  for (const auto& [cell, item] : _context.model->getItems())
    if (!getView(cell) && isShown(cell)) addViewAt(cell, make<Image>("wof_item.png"))->setAnchorPoint({0.5f, 0.3f});
}
