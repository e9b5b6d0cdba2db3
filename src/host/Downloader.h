#pragma once

#include <deque>
#include <string>

#include "foundation/Callback.h"

struct DownloadTask {
  std::string type = "file";
  // The caller's own name for it.
  std::string identifier;
  std::string srcUrl;
  // Below the writable folder; a place that leads out of it fails.
  std::string storagePath;
  Callback<void(const DownloadTask&)> onFileTaskSuccess;
  Callback<void(const DownloadTask&, int errorCode, int errorCodeInternal, const std::string& errorStr)> onTaskError;
  // While it comes in; the whole length is 0 when the server doesn't tell it.
  Callback<void(int64_t received, int64_t expected)> onProgress;
};

// Files from the web, a few at a time. A file is there whole or not at all, and exactly one of the task's
// callbacks runs, never before `addDownloadTask` returned.
class Downloader : public Object {
 public:
  static Downloader* getInstance();

  void addDownloadTask(DownloadTask task);

 private:
  void continueSoon();
  void startNext();
  void start(const DownloadTask& task);
  void finish(const DownloadTask& task, int errorCode, const std::string& problem);

  std::deque<DownloadTask> _waiting;
  int _running = 0;
};
