#include "qel/gameplay/contests/wof/view/component/army/WOFArmyInfoWidget.h"

#include <utility>

#include "qel/gameplay/contests/wof/model/WOFTeam.h"

void WOFArmyInfoWidget::refreshByLocation(WOFCell cell) {
  std::vector<int> indexes;
  for (const WOFTeam* team : getGame().getTeamBook().getTeamByLocation(cell))
    if (team->getMemberCount() > 0) indexes.push_back(team->getIndex());
  show(indexes);
}

void WOFArmyInfoWidget::show(const std::vector<int>& teamIndexes) {
  if (std::exchange(_shown, teamIndexes) != teamIndexes) {
    for (WOFArmyInfoItemWidget* row : std::exchange(_rows, {})) releaseObject(row);
    child("rows")->removeAllChildren();
    for (const int index : teamIndexes) {
      const Ref<Node> row = ui::copyOf(child("cell"));
      row->setName(std::to_string(index));
      row->setPosition(0, -(row->getHeight() + 2) * (_rows.size() + 1));
      child("rows")->addChild(row);
      _rows.push_back(bindWidget<WOFArmyInfoItemWidget>(row.get(), {index, _handlers}));
    }
  }
  for (WOFArmyInfoItemWidget* row : _rows) row->refresh();
}
