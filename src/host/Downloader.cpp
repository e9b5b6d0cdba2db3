#include "host/Downloader.h"

#include "engine/files/Files.h"
#include "engine/net/HttpClient.h"
#include "engine/stage/Scheduler.h"
#include "foundation/ErrorTrap.h"
#include "foundation/Log.h"

namespace {

constexpr int kAtOnce = 4;
constexpr int kRefused = -1;

}  // namespace

Downloader* Downloader::getInstance() {
  static const Ref<Downloader> kInstance = make<Downloader>();
  return kInstance.get();
}

void Downloader::addDownloadTask(DownloadTask task) {
  _waiting.push_back(std::move(task));
  continueSoon();
}

void Downloader::continueSoon() {
  delayCallByTime(0, [this] { startNext(); });
}

void Downloader::startNext() {
  while (_running < kAtOnce && !_waiting.empty()) {
    DownloadTask task = std::move(_waiting.front());
    _waiting.pop_front();
    ++_running;
    start(task);
  }
}

void Downloader::start(const DownloadTask& task) {
  std::string place = Files::prepareToWrite(task.storagePath);
  if (place.empty()) return finish(task, kRefused, StringFormat("\"{}\" is no place for a download", task.storagePath));
  HttpRequest request;
  request.url = task.srcUrl;
  request.file = place;
  request.mayBeEmpty = task.mayBeEmpty;
  request.onProgress = task.onProgress;
  request.onDone = [this, task](const HttpAnswer& answer) {
    std::string problem = answer.status == 0 ? answer.problem : StringFormat("status {}", answer.status);
    finish(task, answer.status == 200 ? 0 : answer.status ? answer.status : kRefused, problem);
  };
  HttpClient::send(std::move(request));
}

void Downloader::finish(const DownloadTask& task, int errorCode, const std::string& problem) {
  --_running;
  if (errorCode == 0) {
    trycall([&] { task.onFileTaskSuccess(task); });
  } else {
    // The address is logged without what follows the "?", which may be a token.
    logWarning("no download of {}: {}", task.srcUrl.substr(0, task.srcUrl.find('?')), problem);
    trycall([&] { task.onTaskError(task, errorCode, errorCode, problem); });
  }
  continueSoon();
}
