#include "qel/gameplay/events/activity/play/ActivityStallMediator.h"

#include "engine/widgets/ScrollViews.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/events/activity/view/widgets/ActivityCells.h"

ExchangeActivity* ActivityStallMediator::findStall(const BaseActivity& activity) {
  for (const Ref<BaseActivity>& child : activity.getSubActivities())
    if (auto* stall = dynamic_cast<ExchangeActivity*>(child.get())) return stall;
  return nullptr;
}

void ActivityStallMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  if (const BaseActivity* activity = _activitySystem->getActivityById(data["activityId"].text()))
    _stall = Ref<ExchangeActivity>(findStall(*activity));
  bindFrame(_stall ? _stall->getTabName() : "");
  if (!_stall) return;
  _stall->whenClosed(whileAlive([this] { close(); }));
  auto* list = child<ListView>("main.list");
  for (const ActivityExchange& entry : _stall->getSortExchangeList()) {
    const Ref<Node> cell = ActivityCellWidget::createWidgetNode({list->getWidth(), 112});
    list->pushItem(cell);
    _rows.emplace_back(entry.id, bindWidget<ActivityExchangeCellWidget>(cell.get(), {_stall}));
  }
  showEntries();
  mapEventListener(EVT_ACTIVITY_DOACTIVITY_SUCC, &ActivityStallMediator::showEntries);
}

void ActivityStallMediator::showEntries() {
  for (const auto& [id, row] : _rows) row->updateView(*_stall->getExchangeDataById(id));
}
