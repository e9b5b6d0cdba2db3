#include "foundation/dunmar/CustomTask.h"

#include <stdexcept>

#include "foundation/ErrorTrap.h"

namespace dunmar {

CustomTask::CustomTask(Work work, Callback<void(CustomTask*)> onAbort)
    : _taskFunc(std::move(work)), _abortFunc(std::move(onAbort)) {
  if (!_taskFunc) throw std::invalid_argument("a task needs a function");
}

void CustomTask::start() {
  Ref<CustomTask> keep(this);
  Task::start();
  reportProgress(0);
  TaskResult result = TaskResult::failed("unknown error");
  trycall([&] {
    try {
      result = _taskFunc(this);
    } catch (const std::exception& error) {
      result = TaskResult::failed(error.what());
      throw;
    }
  });
  switch (result._kind) {
    case TaskResult::Kind::kPending: break;
    case TaskResult::Kind::kFailed: reportError(result._message, kError); break;
    case TaskResult::Kind::kDone: reportProgress(1); finish();
  }
}

void CustomTask::reportError(const std::string& message, ErrorLevel level) {
  if (!isRunning()) return;
  breakTask();
  Task::reportError(message, level);
}

void CustomTask::abort() {
  if (!isRunning()) return;
  _abortFunc(this);
  Task::abort();
}

}  // namespace dunmar
