#include "qel/gameplay/events/activity/view/pages/ExchangeActivityMediator.h"

#include "qel/gameplay/events/activity/view/widgets/ActivityCells.h"

void ExchangeActivityMediator::fillRow(Node* cell, size_t index) {
  widgetOf<ActivityExchangeCellWidget>(cell)->updateView(_entries[index]);
}

void ExchangeActivityMediator::readRows() {
  const auto& activity = getActivity<ExchangeActivity>();
  if (_entries.empty()) _entries = activity.getSortExchangeList();
  for (ActivityExchange& entry : _entries)
    if (const ActivityExchange* fresh = activity.getExchangeDataById(entry.id)) entry = *fresh;
}
