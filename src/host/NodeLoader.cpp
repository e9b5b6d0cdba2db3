#include "host/NodeLoader.h"

#include "engine/files/Files.h"
#include "engine/stage/Scheduler.h"
#include "host/Downloader.h"

void NodeLoader::load(std::string_view url, bool force, std::string_view fileName,
                      Callback<void(const std::string&)> succeeded, Callback<void(const std::string&)> failed) {
  std::string name = "download/" + std::string(fileName.substr(fileName.rfind('/') + 1));
  std::string path = Files::placeToWrite(name);
  if (!force && !path.empty() && Files::exists(path)) {
    delayCallByTime(0, [succeeded, path] { succeeded(path); });
    return;
  }
  DownloadTask task;
  task.identifier = name;
  task.srcUrl = url;
  task.storagePath = name;
  task.onFileTaskSuccess = [succeeded, path](const DownloadTask&) { succeeded(path); };
  task.onTaskError = [failed](const DownloadTask&, int, int, const std::string& problem) { failed(problem); };
  Downloader::getInstance()->addDownloadTask(std::move(task));
}
