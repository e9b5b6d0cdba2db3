/*
 * Shows one list of tasks at a time, with the day's chests above it. Clicks go to the task system
 * as requests, and its events lead back to `refresh`, which takes a new list from the model and
 * redraws rows, chests and tab marks. `_type` is the list on show, and `_tasks` is the copy from
 * which the rows are drawn.
 */
#include "qel/gameplay/player/task/view/TaskMediator.h"

#include <algorithm>

#include "qel/assets/rows/BoxTrackWidget.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/GoalRow.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/TabBtnWidget.h"
#include "qel/base/systems/Conditionkeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertResponse.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/task/TaskEvents.h"
#include "qel/gameplay/player/task/controller/TaskSystem.h"
#include "qel/utils/links/UrlEntryManage.h"

void TaskMediator::onRegister() {
  QelPopupViewMediator::onRegister();
  mapEventListener(EVT_TASK_REFRESHVIEW, &TaskMediator::refresh);
  mapEventListener(EVT_TASK_REWARD_SUCC, &TaskMediator::showRewards);
  mapEventListener(EVT_BOX_REWARD_SUCC, &TaskMediator::showRewards);
}

void TaskMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Home_Tasks"));
  // Claim and preview share one handler, because `onClickBox` decides by the chest's present state
  // what a click does.
  _boxes = bindWidget<BoxTrackWidget>("main.liveness.boxes", {.onClaim = bind(&TaskMediator::onClickBox),
                                                              .onPreview = bind(&TaskMediator::onClickBox),
                                                              .picture = "asset/items/cup_green.png"});
  bindWidget<ThreeLevelMainButton>("main.btn_all", {.text = Strings::get("Task_TakeAll"),
                                                    .onClick = whileAlive([this] { _taskSystem->takeAll(_type); })});
  // The rows are filled by index from `_tasks`, so whoever changes `_tasks` must reload the table
  // at once, as `refresh` does.
  _list = LuaTableView::placeOn(
      child("main.list"),
      {.cellNumFunc = [this] { return _tasks.size(); },
       .cellTemplate = child("clone_row"),
       .fillCell = [this](Node* row, int index) { fillRow(row, *_tasks[static_cast<size_t>(index)]); },
       .gap = 4});
  _tabs = bindWidget<PopTabBtnWidget>("main.tabs");
  // A tab's number is cast straight to `TaskType`, so the order of the buttons must follow that
  // enum: 1 is daily, 2 is flower.
  _tabs->initTabBtn({.btnDatas = {{.tabText = Strings::get("Task_Daily"),
                                   .redPointFunc = [this] { return _taskSystem->hasTaskRedPoint(); }},
                                  {.tabText = Strings::get("Task_Flower"),
                                   .redPointFunc = [this] { return _taskSystem->hasFlowerRedPoint(); },
                                   .newPointFunc = [this] { return _taskSystem->hasFlowerNewMark(); }}},
                     .onClickTab = onTab([this](int tab) { showTab(static_cast<TaskType>(tab)); })});
  // The opener's numbers differ from the tabs' numbers: `tabType` 1 means the flower tab, which is
  // tab 2, and any other number opens the daily tab.
  _tabs->selectTabByTag(data["tabType"].asInt() == 1 ? 2 : 1);
}

void TaskMediator::showTab(TaskType type) {
  _type = type;
  // Cleaned before `refresh`, because that updates the marks on the tabs.
  if (type == TaskType::kFlower) _taskSystem->cleanFlowerNewMark();
  refresh();
}

void TaskMediator::refresh() {
  // The events are mapped in `onRegister`, but the list is made only in `enterWithData`. `_boxes`
  // is made before `_list`, so this check covers it as well; `_tabs` is made later and has its own
  // check below.
  if (!_list) return;
  _tasks = _taskSystem->getTaskListModel()->getTaskListByType(_type);
  _list->reloadData(true);
  child("main.txt_empty")->setVisible(_tasks.empty());
  child("main.btn_all")->setVisible(_taskSystem->canTakeAny(_type));
  showBoxes();
  if (_tabs) _tabs->refreshAllRedPoint();
}

void TaskMediator::showBoxes() {
  std::vector<BoxStep> steps;
  // The steps keep the order of the chests, since `onClickBox` gets a step's index and looks up
  // the chest with it.
  for (const LivenessBox& box : _taskSystem->getLivenessBoxes())
    steps.push_back({.target = box.liveness, .isTaken = box.isTaken});
  _boxes->refresh(_taskSystem->getLiveness(), std::move(steps));
}

void TaskMediator::fillRow(Node* row, const Task& task) {
  GoalRow goal;
  // Only the first condition is shown. It has index 0 in the record but number 1 in
  // `getTaskValueByIndex`, which counts from 1.
  goal.title = Conditionkeeper::getConditionDesc(task.getCondition()[0]);
  if (const auto value = task.getTaskValueByIndex(1)) {
    goal.current = value->currentValue;
    goal.target = value->targetValue;
  }
  goal.rewards = task.getRewards();
  // A finished task whose reward still waits isn't done here: it is `isMain` and gets the button
  // that takes the reward.
  goal.isDone = task.getStatus() == TaskStatus::kGet;
  goal.isMain = task.getStatus() == TaskStatus::kFinishNotGet;
  if (goal.isMain) {
    goal.button = Strings::get("Task_Take");
    // The id is copied into the callback, because `task` is only a reference and a later refresh
    // may release the task.
    goal.onClick = whileAlive([this, id = task.getId()] {
      _taskSystem->requestTaskReward(Value::map({{"taskId", id}}));
    });
  } else if (!task.getUrl().empty()) {
    goal.button = Strings::get("Source_Go");
    goal.onClick = whileAlive([this, url = task.getUrl()] {
      close();
      openUrl(*this, url);
    });
  }
  fillGoalRow(*this, row, goal);
}

void TaskMediator::onClickBox(size_t step) {
  // The chests are asked for again at the click, so a chest that was taken since the last drawing
  // is shown and not claimed twice.
  const LivenessBox box = _taskSystem->getLivenessBoxes().at(step);
  if (box.canTake()) return _taskSystem->requestBoxReward(box.liveness);
  dispatch(PopupEvent("TaskBoxView", Value::map({{"liveness", box.liveness},
                                                 {"rewardId", box.rewardId},
                                                 {"hasGet", box.isTaken},
                                                 {"descId", "Task_BoxDesc"}})));
}

void TaskMediator::showRewards(const Event& event) { _developSystem->showRewards(event.getData()["response"]); }
