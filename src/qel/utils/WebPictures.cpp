/*
 * Gives pictures from the web a local file name and fetches them into a file. That file serves as
 * the cache: once it exists, `load` downloads nothing.
 */
#include "qel/utils/WebPictures.h"

#include <algorithm>
#include <cctype>

#include "engine/files/Files.h"
#include "engine/stage/Scheduler.h"
#include "foundation/Digest.h"
#include "host/Downloader.h"

namespace WebPictures {

std::string nameOf(std::string_view url) {
  constexpr size_t kDigits = 8;
  std::string_view file = url.substr(0, url.find_first_of("?#"));
  file = file.substr(file.find_last_of("/\\") + 1);
  // The digest covers the whole address with its query, so "a/my pic.png?v=1" and "b/my
  // pic.png?v=2" get different digits before the same "-mypic.png".
  std::string name = md5(url).substr(0, kDigits) + "-";
  std::copy_if(file.begin(), file.end(), std::back_inserter(name),
               [](unsigned char c) { return std::isalnum(c) || c == '.' || c == '-' || c == '_'; });
  return name;
}

void load(std::string_view url, const std::string& path, Callback<void(bool)> done) {
  // The delay of 0 lets `load` return before `done` runs.
  if (Files::exists(path)) return void(delayCallByTime(0, [done] { done(true); }));
  DownloadTask task;
  task.identifier = task.storagePath = path;
  task.srcUrl = url;
  task.onFileTaskSuccess = [done](const DownloadTask&) { done(true); };
  task.onTaskError = [done](const DownloadTask&, int, int, const std::string&) { done(false); };
  Downloader::getInstance()->addDownloadTask(std::move(task));
}

}  // namespace WebPictures
