#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/Callback.h"

// Downloads one package of art or voices that the game can do without: a language, the voices, the
// photos. It stops by itself on mobile data, unless it may use them.
class ExtendPackageUpdaterManager : public Object {
 public:
  struct File {
    std::string url, path;
    int64_t bytes = 0;
  };
  // What a package holds; this program brings everything along, so nothing unless somebody says so.
  static void setPackage(std::string_view package, std::vector<File> files);

  explicit ExtendPackageUpdaterManager(std::string_view package);

  int getTaskCount() const { return static_cast<int>(_files.size()); }
  int64_t getTotalExpectedSize() const;
  int64_t getTotalReceivedSize() const;
  void setIgnoreNetState(bool ignore);

  void run();
  // Files under way still come in.
  void pause();
  void resume() { run(); }
  void retryFailedTasks();

  Callback<void()> onPausedByNetwork, onResumedByNetwork, onFileTaskSuccess;
  Callback<void(const std::string& url, int errorCode, int errorCodeInternal, const std::string& errorStr)> onTaskError;
  // From 0 to 1. Also once for a package without files.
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
