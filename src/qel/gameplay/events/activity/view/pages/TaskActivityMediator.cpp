#include "qel/gameplay/events/activity/view/pages/TaskActivityMediator.h"

#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/model/LoopTaskActivity.h"
#include "qel/gameplay/events/activity/view/widgets/ActivityCells.h"

void TaskActivityMediator::fillRow(Node* cell, size_t index) {
  widgetOf<ActivityTaskCellWidget>(cell)->updateView(*_tasks[index]);
}

void TaskActivityMediator::readRows() {
  _tasks = getActivity<TaskActivity>().getSortActivityList();
  showLoops();
}

void TaskActivityMediator::showLoops() {
  const auto* looped = dynamic_cast<const LoopTaskActivity*>(_activity.get());
  if (!looped || looped->getLoopTime() <= 1) return;
  getHead()->child("top.txt_loop")->setVisible(true);
  getHead()->setText("top.txt_loop", Strings::get("Flower101_NewUI13", {{"recent", looped->getLoopLeft()},
                                                                        {"total", looped->getLoopTime()}}));
}
