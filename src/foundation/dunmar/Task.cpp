#include "foundation/dunmar/Task.h"

namespace dunmar {

void Task::start() {
  _isRunning = true;
  _hasError = false;
}

void Task::finish() {
  if (!_isRunning) return;
  _isRunning = false;
  Ref<Task> keep(this);
  if (Ref<TaskListener> listener = _listener) listener->onCompleted(this);
}

void Task::reportProgress(double progress) {
  if (!_isRunning) return;
  if (Ref<TaskListener> listener = _listener) listener->onProgress(this, progress);
}

void Task::reportError(const std::string& message, ErrorLevel level) {
  if (level == kError) _hasError = true;
  Ref<Task> keep(this);
  if (Ref<TaskListener> listener = _listener) listener->onError(this, message, level);
}

void Task::breakTask() { _isRunning = false; }

void Task::abort() {
  if (!_isRunning) return;
  Ref<Task> keep(this);
  breakTask();
  if (Ref<TaskListener> listener = _listener) listener->onAbort(this);
}

void Task::recoveryFromError() { _hasError = false; }

std::vector<Ref<Task>> Task::traceError() {
  if (!_hasError) return {};
  return {Ref<Task>(this)};
}

void fastRunTask(OnError onError, const Ref<Task>& task, Callback<void(const std::string&)> endCallback) {
  auto listener = make<TaskListener>();
  listener->onCompleted = [endCallback](Task*) { endCallback({}); };
  if (onError == OnError::kAbort)
    listener->onError = [endCallback](Task* failed, const std::string& message, ErrorLevel) {
      failed->abort();
      endCallback(message);
    };
  task->setTaskListener(listener);
  task->start();
}

}  // namespace dunmar
