#include "qel/gameplay/events/activity/view/pages/ListActivityMediator.h"

#include <algorithm>

#include "engine/widgets/Layouts.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/gameplay/events/activity/ActivityEvents.h"
#include "qel/gameplay/events/activity/view/widgets/ActivityCells.h"

void ListActivityMediator::setupView(const Setup& setup) {
  BaseActivityMediator::setupView(setup);
  _head = Layouts::load("asset/ui/activity/head");
  resizeHead(_head.get(), getHeadHeight(_head->getHeight(), fillHead(_head.get())));
  readRows();
  auto sizeOf = [this](int index) { return Size{_head->getWidth(), index == 0 ? _head->getHeight() : getRowHeight()}; };
  _table = LuaTableView::placeOn(child("main.list"), {.cellNumFunc = whileAlive([this] { return getRowCount() + 1; }),
                                                      .cellSizeFunc = whileAlive(sizeOf),
                                                      .cellAtIndexFunc = bind(&ListActivityMediator::provideCell),
                                                      .viewStyle = TableViewShowStyle::kReboundXCell});
  _table->setName("table");
  _table->reloadDataWithAnim();
  mapEventListener(EVT_ACTIVITY_DOACTIVITY_SUCC, &ListActivityMediator::onActionDone);
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &ListActivityMediator::reload);
}

float ListActivityMediator::getHeadHeight(float laidOut, float descHeight) const {
  constexpr float kDescRoom = 22;
  return laidOut + std::max(descHeight - kDescRoom, 0.f);
}

// Every cell can hold a row. The topmost one holds `_head` instead, the part above the rows.
Ref<Node> ListActivityMediator::provideCell(const Ref<Node>& used, int index) {
  const Ref<Node> cell = used ? used : ActivityCellWidget::createWidgetNode({_head->getWidth(), getRowHeight()});
  cell->setContentSize({_head->getWidth(), index == 0 ? _head->getHeight() : getRowHeight()});
  cell->child("row")->setVisible(index > 0);
  if (index == 0 && !_head->getParent()) cell->addChild(_head);
  if (index == 0 && _head->getParent() != cell.get()) _head->changeParent(cell.get());
  if (_head->getParent() == cell.get()) _head->setVisible(index == 0);
  if (index > 0) fillRow(cell.get(), static_cast<size_t>(index - 1));
  return cell;
}

void ListActivityMediator::reload() {
  readRows();
  _table->reloadData(true);
}

void ListActivityMediator::onActionDone(const Event& event) {
  const bool isClaim = event.getData()["param"]["doActivityType"].asInt() == 101;
  readRows();
  _table->reloadData(!isClaim || keepsOffsetAfterClaim());
}
