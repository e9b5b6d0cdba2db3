#include "host/ExtendPackageUpdaterManager.h"

#include <algorithm>
#include <map>

#include "engine/stage/Scheduler.h"
#include "host/App.h"
#include "host/Downloader.h"

namespace {

std::map<std::string, std::vector<ExtendPackageUpdaterManager::File>, std::less<>>& packages() {
  static std::map<std::string, std::vector<ExtendPackageUpdaterManager::File>, std::less<>> instance;
  return instance;
}

}  // namespace

void ExtendPackageUpdaterManager::setPackage(std::string_view package, std::vector<File> files) {
  packages()[std::string(package)] = std::move(files);
}

ExtendPackageUpdaterManager::ExtendPackageUpdaterManager(std::string_view package) {
  if (auto known = packages().find(package); known != packages().end()) _files = known->second;
  _tasks.resize(_files.size());
  app::getDevice()->watchNetwork(Callback<void()>::of(this, &ExtendPackageUpdaterManager::onNetworkChanged));
}

int64_t ExtendPackageUpdaterManager::getTotalExpectedSize() const {
  int64_t total = 0;
  for (const File& file : _files) total += file.bytes;
  return total;
}

int64_t ExtendPackageUpdaterManager::getTotalReceivedSize() const {
  int64_t total = 0;
  for (const Task& task : _tasks) total += task.received;
  return total;
}

bool ExtendPackageUpdaterManager::mayDownload() const {
  NetworkState network = app::getDevice()->getDeviceInfo().networkState;
  return network == NetworkState::kWifi || (network == NetworkState::kMobile && _ignoreNetState);
}

void ExtendPackageUpdaterManager::setIgnoreNetState(bool ignore) {
  _ignoreNetState = ignore;
  startWaiting();
}

void ExtendPackageUpdaterManager::run() {
  _isRunning = true;
  startWaiting();
  if (_files.empty()) delayCallByTime(0, [progress = onProgress] { progress(1); });
}

void ExtendPackageUpdaterManager::pause() { _isRunning = false; }

void ExtendPackageUpdaterManager::retryFailedTasks() {
  for (Task& task : _tasks)
    if (task.state == State::kFailed) task.state = State::kWaiting;
  startWaiting();
}

void ExtendPackageUpdaterManager::onNetworkChanged() {
  if (!_isRunning) return;
  mayDownload() ? onResumedByNetwork() : onPausedByNetwork();
  startWaiting();
}

// Loads one file at a time, so that a pause takes effect soon.
void ExtendPackageUpdaterManager::startWaiting() {
  if (!_isRunning || !mayDownload()) return;
  for (const Task& task : _tasks)
    if (task.state == State::kRunning) return;
  auto next = std::find_if(_tasks.begin(), _tasks.end(), [](const Task& t) { return t.state == State::kWaiting; });
  if (next != _tasks.end()) start(next - _tasks.begin());
}

void ExtendPackageUpdaterManager::start(size_t index) {
  _tasks[index].state = State::kRunning;
  WeakRef<ExtendPackageUpdaterManager> self(this);
  DownloadTask task;
  task.identifier = task.storagePath = _files[index].path;
  task.srcUrl = _files[index].url;
  task.mayBeEmpty = _files[index].bytes == 0;
  task.onProgress = [self, index](int64_t received, int64_t) {
    if (!self) return;
    self->_tasks[index].received = std::min(received, self->_files[index].bytes);
    self->onProgress(self->getProgress());
  };
  task.onFileTaskSuccess = [self, index](const DownloadTask&) {
    if (self) self->finish(index, State::kDone);
  };
  task.onTaskError = [self, index](const DownloadTask& failed, int code, int internalCode, const std::string& problem) {
    if (!self) return;
    self->onTaskError(failed.srcUrl, code, internalCode, problem);
    self->finish(index, State::kFailed);
  };
  Downloader::getInstance()->addDownloadTask(std::move(task));
}

void ExtendPackageUpdaterManager::finish(size_t index, State state) {
  Ref<ExtendPackageUpdaterManager> keep(this);
  _tasks[index].state = state;
  _tasks[index].received = state == State::kDone ? _files[index].bytes : 0;
  if (state == State::kDone) onFileTaskSuccess();
  onProgress(getProgress());
  startWaiting();
}

double ExtendPackageUpdaterManager::getProgress() const {
  int64_t expected = getTotalExpectedSize();
  return expected == 0 ? 1 : static_cast<double>(getTotalReceivedSize()) / static_cast<double>(expected);
}
