#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/Callback.h"

// Downloads a package of pictures or voices that the game can do without, such as a language. Starts no file while the
// device uses mobile data, unless `setIgnoreNetState` allows it.
class ExtendPackageUpdaterManager : public Object {
 public:
  struct File {
    std::string url, path;
    int64_t bytes = 0;
  };
  // Sets the files of a package. A package has none by default, since this program comes with all its files.
  static void setPackage(std::string_view package, std::vector<File> files);

  explicit ExtendPackageUpdaterManager(std::string_view package);

  int getTaskCount() const { return static_cast<int>(_files.size()); }
  int64_t getTotalExpectedSize() const;
  int64_t getTotalReceivedSize() const;
  void setIgnoreNetState(bool ignore);

  void run();
  // Starts no further file. The one that is being loaded is still completed.
  void pause();
  void resume() { run(); }
  void retryFailedTasks();

  Callback<void()> onPausedByNetwork, onResumedByNetwork, onFileTaskSuccess;
  Callback<void(const std::string& url, int errorCode, int errorCodeInternal, const std::string& errorStr)> onTaskError;
  // Called with the progress, from 0 to 1. A package without files reports 1 once.
  Callback<void(double progress)> onProgress;

 private:
  enum class State { kWaiting, kRunning, kDone, kFailed };
  struct Task {
    State state = State::kWaiting;
    int64_t received = 0;
  };

  bool mayDownload() const;
  double getProgress() const;
  void startWaiting();
  void start(size_t index);
  void finish(size_t index, State state);
  void onNetworkChanged();

  std::vector<File> _files;
  std::vector<Task> _tasks;
  bool _ignoreNetState = false, _isRunning = false;
};
