#pragma once

#include <deque>
#include <string>

#include "foundation/Callback.h"

struct DownloadTask {
  std::string type = "file";
  // A name that the caller gives the task. The downloader doesn't use it.
  std::string identifier;
  std::string srcUrl;
  // The file's path within the writable folder. If it leads out of that folder, the task fails.
  std::string storagePath;
  // Whether the file may be empty. Otherwise an empty answer is an error, since no picture or story is empty.
  bool mayBeEmpty = false;
  Callback<void(const DownloadTask&)> onFileTaskSuccess;
  Callback<void(const DownloadTask&, int errorCode, int errorCodeInternal, const std::string& errorStr)> onTaskError;
  // Called while data comes in. `expected` is 0 if the server doesn't tell the file's size.
  Callback<void(int64_t received, int64_t expected)> onProgress;
};

// Downloads files from the web, a few at a time. A file appears only when it is complete. Each task ends with exactly
// one of `onFileTaskSuccess` and `onTaskError`, never before `addDownloadTask` has returned.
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
