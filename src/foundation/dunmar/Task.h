#pragma once

#include <string>
#include <vector>

#include "foundation/Callback.h"

// Long work, cut into tasks that run as a tree over several frames.
namespace dunmar {

class Task;

// After a warning the work goes on. An error stops every group that it reaches.
enum ErrorLevel { kWarning, kError };

// What somebody wants to hear about a task. Callbacks may stay empty.
class TaskListener : public Object {
 public:
  Callback<void(Task*, double)> onProgress;
  Callback<void(Task*, const std::string&, ErrorLevel)> onError;
  Callback<void(Task*)> onCompleted;
  Callback<void(Task*)> onAbort;
};

// A piece of work. It is idle until `start`, then runs until one of `finish`, `breakTask` and `abort`.
class Task : public Object {
 public:
  virtual void start();
  bool isRunning() const { return _isRunning; }

  // `finish`, `reportProgress` and `abort` do nothing if the task isn't running.
  void finish();
  // Tells the listener the progress, from 0 to 1.
  void reportProgress(double progress);
  virtual void reportError(const std::string& message, ErrorLevel level = kError);
  // Ends the run without completing it. The listener isn't told.
  virtual void breakTask();
  // Like `breakTask`, but tells the listener.
  virtual void abort();

  bool hasError() const { return _hasError; }
  virtual void recoveryFromError();
  // Returns the tasks that failed, from the innermost one up to this one. Empty if there was no error.
  virtual std::vector<Ref<Task>> traceError();

  void setTaskListener(const Ref<TaskListener>& listener) { _listener = listener; }

 private:
  Ref<TaskListener> _listener;
  bool _isRunning = false;
  bool _hasError = false;
};

// What `fastRunTask` does about errors. kAbort: the first error or warning aborts the task, and its message is passed
// to the callback. kGoOn: nothing, so if an error or warning ends the task, the callback is never called.
enum class OnError { kGoOn, kAbort };
// Starts the task, and calls back with an empty text when it is completed.
void fastRunTask(OnError onError, const Ref<Task>& task, Callback<void(const std::string& error)> endCallback);

}  // namespace dunmar
