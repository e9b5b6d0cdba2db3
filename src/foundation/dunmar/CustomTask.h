#pragma once

#include "foundation/dunmar/Task.h"

namespace dunmar {

// What a task's function returns.
class TaskResult {
 public:
  TaskResult() = default;
  static TaskResult done() { return TaskResult(); }
  // The work isn't finished yet. The function must see to it that `finish` or `reportError` is called on the task
  // later.
  static TaskResult pending() { return TaskResult(Kind::kPending); }
  static TaskResult failed(std::string message) { return TaskResult(Kind::kFailed, std::move(message)); }

 private:
  friend class CustomTask;
  enum class Kind { kDone, kPending, kFailed };
  explicit TaskResult(Kind kind, std::string message = {}) : _kind(kind), _message(std::move(message)) {}

  Kind _kind = Kind::kDone;
  std::string _message;
};

// A task made of a single function. What the function throws counts as an error of the task.
class CustomTask : public Task {
 public:
  using Work = Callback<TaskResult(CustomTask*)>;

  explicit CustomTask(Work work, Callback<void(CustomTask*)> onAbort = {});

  void start() override;
  // Ends the task, even if `level` is only kWarning.
  void reportError(const std::string& message, ErrorLevel level = kError) override;
  void abort() override;

 private:
  Work _taskFunc;
  Callback<void(CustomTask*)> _abortFunc;
};

}  // namespace dunmar
