#include "qel/gameplay/contests/wof/view/component/army/WOFStartOffPointSelectWidget.h"

#include "engine/widgets/ScrollViews.h"
#include "foundation/Format.h"
#include "qel/gameplay/contests/wof/model/WOFTeam.h"
#include "qel/gameplay/contests/wof/model/map/WOFMap.h"

void WOFStartOffPointSelectWidget::refresh(StartOffType startOffType, WOFCell destLogic,
                                           std::optional<WOFCell> forceSrcPoint) {
  const WOFMap& map = getGame().getWOFMap();
  const WOFTeamBook& teamBook = getGame().getTeamBook();
  auto* list = child<ListView>("list");
  list->removeAllItems();
  _rows.clear();
  for (const auto& [cell, building] : map.getMapBuildings()) {
    const size_t teams = teamBook.getTeamByLocation(cell).size();
    const bool holdsTarget =
        WOFContainPos(WOFContainGrid(cell, building.getSize(), map.getMapInf().getDimension()), destLogic);
    if (!map.isOwn(cell) || teams == 0 || (startOffType == StartOffType::kDispatch && holdsTarget)) continue;
    const Ref<Node> row = _rows[cell] = ui::copyOf(child("cell"));
    row->setText("txt_name", building.getName());
    row->setText("txt_distance", std::to_string(WOFGetMoveDistance(cell, destLogic)));
    row->setText("txt_armies", StringFormat("{}/{}", teams, teamBook.getMaxTeamCount()));
    WOFOnRelease(row.get(), whileAlive([this, plan = WOFStartOffPlan{startOffType, cell, destLogic}] {
                   setSelect(plan.srcLogic);
                   _options.handler(plan);
                 }));
    list->pushItem(row);
  }
  setSelect(forceSrcPoint);
}

void WOFStartOffPointSelectWidget::setSelect(std::optional<WOFCell> logic) {
  for (const auto& [cell, row] : _rows) row->child("img_chosen")->setVisible(cell == logic);
}
