#include "foundation/dunmar/CompositeTask.h"

#include <algorithm>

#include "foundation/Clock.h"
#include "foundation/ErrorTrap.h"

namespace dunmar {

namespace {

std::vector<Ref<CompositeTask>>& waitingTasks() {
  static std::vector<Ref<CompositeTask>> tasks;
  return tasks;
}

}  // namespace

void runFrame() {
  // A group that registers during this loop has made its step in this frame already, so it waits for the next one.
  for (const Ref<CompositeTask>& task : std::exchange(waitingTasks(), {})) {
    if (!task->_isWaitingForFrame) continue;
    task->_isWaitingForFrame = false;
    trycall([&] { task->step(); });
  }
}

void CompositeTask::addTask(double weight, const Ref<Task>& task) { _subTasks.push_back({task, weight, 0, false}); }

double CompositeTask::calcTotalWeight() const {
  double sum = 0;
  for (const SubTask& subTask : _subTasks) sum += subTask.weight;
  return sum;
}

void CompositeTask::start() {
  Task::start();
  for (SubTask& subTask : _subTasks) subTask.progress = 0, subTask.isOpen = false;
  _next = 0;
  _openCount = 0;
  _totalWeight = calcTotalWeight();
  _completed = 0;
  _reported.reset();
  _subListener = make<TaskListener>();
  _subListener->onProgress = Callback<void(Task*, double)>::of(this, &CompositeTask::onSubProgress);
  _subListener->onCompleted = Callback<void(Task*)>::of(this, &CompositeTask::onSubCompleted);
  _subListener->onError = Callback<void(Task*, const std::string&, ErrorLevel)>::of(this, &CompositeTask::onSubError);
  step();
}

void CompositeTask::step() {
  Ref<CompositeTask> keep(this);
  if (_order == Order::kTogether || _openCount == 0) {
    startSubTasks();
    if (!isRunning()) return;
    reportChangedProgress();
    if (_next == _subTasks.size() && _openCount == 0) finish();
  }
  if (isRunning() && !_isWaitingForFrame) {
    _isWaitingForFrame = true;
    waitingTasks().push_back(keep);
  }
}

void CompositeTask::startSubTasks() {
  int64_t begin = Clock::nowMs();
  while (isRunning() && _next < _subTasks.size()) {
    SubTask& subTask = _subTasks[_next++];
    subTask.isOpen = true;
    ++_openCount;
    Ref<Task> task = subTask.task;
    task->setTaskListener(_subListener);
    task->start();
    if (_order == Order::kOneByOne && _openCount > 0) break;
    if (_timeLimitation && static_cast<double>(Clock::nowMs() - begin) >= *_timeLimitation) break;
  }
}

void CompositeTask::reportChangedProgress() {
  if (_reported == _completed) return;
  _reported = _completed;
  reportProgress(_totalWeight == 0 ? 1 : std::clamp(_completed / _totalWeight, 0.0, 1.0));
}

CompositeTask::SubTask* CompositeTask::find(const Task* task) {
  for (SubTask& subTask : _subTasks)
    if (subTask.task == task) return &subTask;
  return nullptr;
}

void CompositeTask::setProgress(SubTask& subTask, double progress) {
  _completed += (progress - subTask.progress) * subTask.weight;
  subTask.progress = progress;
}

void CompositeTask::close(SubTask& subTask) {
  if (!subTask.isOpen) return;
  subTask.isOpen = false;
  --_openCount;
  setProgress(subTask, 1);
}

void CompositeTask::onSubProgress(Task* task, double progress) {
  SubTask* subTask = find(task);
  if (subTask && subTask->isOpen) setProgress(*subTask, progress);
}

void CompositeTask::onSubCompleted(Task* task) {
  if (SubTask* subTask = find(task)) close(*subTask);
}

void CompositeTask::onSubError(Task* task, const std::string& message, ErrorLevel level) {
  SubTask* subTask = find(task);
  if (!subTask || !subTask->isOpen) return;
  // A sub-task that has only reported a warning may still be running. Then the group waits for its end.
  if (level == kError || !task->isRunning()) close(*subTask);
  _errSubTask = task;
  reportError(message, level);
  if (hasError()) breakTask();
}

void CompositeTask::breakTask() {
  Ref<CompositeTask> keep(this);
  Task::breakTask();
  _isWaitingForFrame = false;
  for (size_t i = 0; i < _subTasks.size(); ++i) {
    if (!_subTasks[i].isOpen) continue;
    _subTasks[i].isOpen = false;
    --_openCount;
    Ref<Task> task = _subTasks[i].task;
    task->abort();
  }
}

void CompositeTask::recoveryFromError() {
  if (!hasError()) return;
  Task::recoveryFromError();
  if (Ref<Task> failed = std::move(_errSubTask)) failed->recoveryFromError();
}

std::vector<Ref<Task>> CompositeTask::traceError() {
  if (!hasError()) return {};
  std::vector<Ref<Task>> chain;
  if (_errSubTask) chain = _errSubTask->traceError();
  chain.push_back(Ref<Task>(this));
  return chain;
}

}  // namespace dunmar
