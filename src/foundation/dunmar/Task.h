#pragma once

#include <string>
#include <vector>

#include "foundation/Callback.h"

// Long work cut into pieces that run as a tree over several frames.
namespace dunmar {

class Task;

// A warning is passed on and the work goes on; an error stops every group that it reaches.
enum ErrorLevel { kWarning, kError };

// Whoever started a task sets what it wants to hear.
class TaskListener : public Object {
 public:
  Callback<void(Task*, double)> onProgress;
  Callback<void(Task*, const std::string&, ErrorLevel)> onError;
  Callback<void(Task*)> onCompleted;
  Callback<void(Task*)> onAbort;
};

// Idle until `start`, then running until it finishes, breaks or is aborted.
class Task : public Object {
 public:
  virtual void start();
  bool isRunning() const { return _isRunning; }

  // What reaches a task that isn't running any more changes nothing.
  void finish();
  // From 0 to 1.
  void reportProgress(double progress);
  virtual void reportError(const std::string& message, ErrorLevel level = kError);
  // Ends the run without completing it; tells nobody.
  virtual void breakTask();
  virtual void abort();

  bool hasError() const { return _hasError; }
  virtual void recoveryFromError();
  // The failing tasks from the deepest up to this one; none without an error.
  virtual std::vector<Ref<Task>> traceError();

  void setTaskListener(const Ref<TaskListener>& listener) { _listener = listener; }

 private:
  Ref<TaskListener> _listener;
  bool _isRunning = false;
  bool _hasError = false;
};

// Starts the task and calls back at its end, with an empty text when it went well. After an error it
// only calls back when asked to abort on errors.
enum class OnError { kGoOn, kAbort };
void fastRunTask(OnError onError, const Ref<Task>& task, Callback<void(const std::string& error)> endCallback);

}  // namespace dunmar
