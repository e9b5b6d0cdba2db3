#pragma once

#include "foundation/dunmar/Task.h"

namespace dunmar {

// What a task's function says when it returns.
class TaskResult {
 public:
  TaskResult() = default;
  static TaskResult done() { return TaskResult(); }
  // Somebody calls `finish` or `reportError` on the task later.
  static TaskResult pending() { return TaskResult(Kind::kPending); }
  static TaskResult failed(std::string message) { return TaskResult(Kind::kFailed, std::move(message)); }

 private:
  friend class CustomTask;
  enum class Kind { kDone, kPending, kFailed };
  explicit TaskResult(Kind kind, std::string message = {}) : _kind(kind), _message(std::move(message)) {}

  Kind _kind = Kind::kDone;
  std::string _message;
};

// A piece of work made of one function. What it throws counts as an error of the task.
class CustomTask : public Task {
 public:
  using Work = Callback<TaskResult(CustomTask*)>;

  explicit CustomTask(Work work, Callback<void(CustomTask*)> onAbort = {});

  void start() override;
  // Ends the task, whatever the level.
  void reportError(const std::string& message, ErrorLevel level = kError) override;
  void abort() override;

 private:
  Work _taskFunc;
  Callback<void(CustomTask*)> _abortFunc;
};

}  // namespace dunmar
