/*
 * Keeps a list of goals and shows them through a table that asks for the row count and fills its
 * rows by index. The table is made in `userInject`, so `refresh` can't be called before that. Rows
 * that have costs are filled again when the player's data changes.
 */
#include "qel/assets/rows/GoalListWidget.h"

#include <algorithm>

#include "engine/widgets/Layouts.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/text/Strings.h"

GoalListWidget::GoalListWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {
  if (_options.emptyText.empty()) _options.emptyText = Strings::get("List_Empty");
}

void GoalListWidget::userInject() {
  Ref<Node> row = Layouts::load("asset/ui/common/goal_row");
  // The template takes the width of the list before the table gets it.
  GameStyle::resizeWithParts(row.get(), {getView()->getWidth(), row->getHeight()});
  _table = LuaTableView::placeOn(getView(), {.cellNumFunc = whileAlive([this] { return _goals.size(); }),
                                             .cellTemplate = row,
                                             .fillCell = bind(&GoalListWidget::fillRow),
                                             .gap = 4});
  _table->setName("list");
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &GoalListWidget::onPlayerChanged);
}

void GoalListWidget::refresh(std::vector<GoalRow> goals) {
  _goals = std::move(goals);
  // Sorted from high to low: main goals with a button (2), others (1), done ones (0). The sort is
  // stable, so equals keep the caller's order.
  auto urgency = [](const GoalRow& goal) { return goal.isDone ? 0 : goal.isMain && !goal.button.empty() ? 2 : 1; };
  if (_options.sortsByState) std::ranges::stable_sort(_goals, std::greater(), urgency);
  _table->reloadData(true);
  showEmptyNote(getView(), _goals.empty() ? _options.emptyText : "", _options.ground);
}

void GoalListWidget::fillRow(Node* row, int index) {
  fillGoalRow(*getMediator(), row, _goals[static_cast<size_t>(index)]);
  // The index is that of the sorted list, which may differ from the order given to `refresh`.
  _options.onFill(row, index);
}

void GoalListWidget::onPlayerChanged() {
  if (std::ranges::any_of(_goals, [](const GoalRow& goal) { return !goal.costs.empty(); })) _table->reloadData(true);
}
