/*
 * Runs one page of tasks, used for the clubs' list as well as the player's own. It takes the task
 * objects once on entering; the model updates those same objects, so a refresh only redraws the
 * cells. The order is enterWithData, then refreshView, which creates the table at its first call.
 * While the page is shown, a timer asks for new data about once a minute, and a claim redraws just
 * the row concerned.
 */
#include "qel/gameplay/events/activity/play/myth/MythActivityTaskMediator.h"

#include <cmath>

#include "engine/widgets/Layouts.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/events/activity/play/myth/MythActivityCells.h"
#include "qel/gameplay/events/activity/view/screens/ActivityScreens.h"
#include "qel/gameplay/social/rank/controller/RankSystem.h"
#include "qel/utils/qelAudio.h"
#include "story/StoryDirector.h"

void MythActivityTaskMediator::enterWithData(const std::string& activityId, const std::string& childId) {
  _activityId = activityId;
  _childId = childId;
  // A list that is missing or of another type leaves _tasks empty, and the table then has no rows.
  if (const auto* list = dynamic_cast<const MythActivityClubTaskList*>(findList())) _tasks = list->getTaskList();
}

// Looked up by id at each use instead of being held, so callers must expect null when the contest
// or its child is gone.
const BaseActivity* MythActivityTaskMediator::findList() const {
  const BaseActivity* myth = _activitySystem->getActivityById(_activityId);
  return myth ? myth->getSubActivityById(_childId) : nullptr;
}

void MythActivityTaskMediator::refreshView(int viewTag) {
  // Set the tag first: filling the cells below depends on it.
  _viewTag = viewTag;
  _table ? refreshAllCell() : createTableView();
  getView()->setVisible(true);
  _table->scrollToCell(findFocusTask());
  child("txt_desc")->setVisible(viewTag != kOwnTab);
  if (viewTag == kOwnTab) setText("txt_title", Strings::get("MythRank_UI_19"));
  RankSystem::runRankCellEnterAnim(_table);
}

void MythActivityTaskMediator::createTableView() {
  _table = LuaTableView::placeOn(child("list"), {.cellNumFunc = [count = _tasks.size()] { return count; },
                                                 .cellTemplate = Layouts::load("asset/ui/MythTaskCell.csb"),
                                                 .fillCell = bind(&MythActivityTaskMediator::fillCell)});
  _table->setName("table");
  _table->reloadData();
  // Counts the first second at once; the timer adds the rest.
  onSecond();
  getView()->schedule(whileAlive([this](float) { onSecond(); }), 1);
}

void MythActivityTaskMediator::fillCell(Node* cell, int index) {
  // Widgets are kept by cell node, because the table fills the same node for different rows.
  // Binding again at each fill would add another touch listener to the same button.
  MythActivityTaskCell*& widget = _cells[cell];
  if (!widget) widget = bindWidget<MythActivityTaskCell>(cell, {bind(&MythActivityTaskMediator::onTouchClaim)});
  // The player's own tasks need no club, so on that tab the row is treated as if the player were
  // in one.
  widget->refreshView(_tasks[index], _viewTag == kOwnTab || _storyDirector->ask("isInClub").isOn());
}

void MythActivityTaskMediator::refreshAllCell() {
  for (const Ref<ClubActivityTask>& task : _tasks) refreshCellByTaskId(task->getId());
}

void MythActivityTaskMediator::refreshCellByTaskId(const std::string& taskId) {
  // A row that has no cell at the moment is skipped; fillCell draws it from the current task when
  // the table next needs it.
  for (int index = 0; _table && index < std::ssize(_tasks); ++index)
    if (Node* cell = _table->cellAtIndex(index); cell && _tasks[index]->getId() == taskId) fillCell(cell, index);
}

// Returns the index of the first task that can be claimed, else of the last claimed one; 0 if there is neither.
int MythActivityTaskMediator::findFocusTask() const {
  // For claimed, claimed, unfinished the result is 1. For claimed, claimable, claimable it is also
  // 1, this time by the early return.
  int focus = 0;
  for (int index = 0; index < std::ssize(_tasks); ++index) {
    if (_tasks[index]->getStatus() == ActivityTaskStatus::kFinishNotGet) return index;
    if (_tasks[index]->getStatus() == ActivityTaskStatus::kGet) focus = index;
  }
  return focus;
}

void MythActivityTaskMediator::onSecond() {
  constexpr int kRefreshSeconds = 60;
  // The count goes on while the page is hidden. If more than 60 seconds have passed by then, the
  // request goes out at the first tick after the page is shown again.
  if (++_secondsSinceRefresh <= kRefreshSeconds || !getView()->isShown()) return;
  _secondsSinceRefresh = 0;
  _activitySystem->requestChildActivityById(_activityId, _childId, onSuccess([this] { refreshAllCell(); }), false);
}

// A touch may start on the button and turn into a scroll. The offset at the start is compared with
// the one at the end, and a list that moved by more than 1 means no claim. The sound plays in
// either case.
void MythActivityTaskMediator::onTouchClaim(Node*, TouchEventType type, const ClubActivityTask& task) {
  if (type == TouchEventType::kBegan) _offsetAtTouch = _table->getContentOffset().y;
  if (type != TouchEventType::kEnded) return;
  qelAudio::play("Se_Click_Open_2");
  if (std::abs(_table->getContentOffset().y - _offsetAtTouch) > 1) return;
  // The callback runs later, so it keeps a copy of the id instead of the reference to the task.
  if (const BaseActivity* list = findList())
    ActivityScreens::act(*this, *list, 101, Value::map({{"taskId", task.getId()}}),
                         [this, id = task.getId()](const Value&) { refreshCellByTaskId(id); });
}
