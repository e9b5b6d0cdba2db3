#include "qel/gameplay/player/setting/controller/ExtendPackage.h"

#include "engine/files/UserDefaults.h"
#include "foundation/Log.h"
#include "host/App.h"
#include "host/ExtendPackageUpdaterManager.h"
#include "qel/base/config/GameConfigs.h"

namespace {

constexpr double kRetrySeconds = 3;

}  // namespace

ExtendPackage::ExtendPackage(std::vector<std::string> packages, Keys keys)
    : _packages(std::move(packages)), _keys(keys) {}

ExtendPackage::~ExtendPackage() {
  if (_retry) _retry->stop();
}

bool ExtendPackage::isOffered() { return !GameConfigs::isOn("closeExtendPackage"); }
bool ExtendPackage::hasBegun() const { return UserDefaults::getFlag(_keys.hasBegun); }
bool ExtendPackage::hasEnded() const { return UserDefaults::getFlag(_keys.hasEnded); }
bool ExtendPackage::mayUseMobileData() const { return UserDefaults::getFlag(_keys.mayUseMobileData); }
int64_t ExtendPackage::getReceivedBytes() const { return _updater ? _updater->getTotalReceivedSize() : 0; }
int64_t ExtendPackage::getExpectedBytes() const { return _updater ? _updater->getTotalExpectedSize() : 0; }

void ExtendPackage::makeUpdater() {
  _updater = make<ExtendPackageUpdaterManager>(_packages[_index]);
  _updater->setIgnoreNetState(mayUseMobileData());
  WeakRef<ExtendPackage> self(this);
  // The updater of a completed package may report its end once more. Only the current updater counts.
  _updater->onProgress = [self, updater = _updater.get()](double progress) {
    if (self && self->_updater == updater) self->update(progress);
  };
  _updater->onTaskError = [](const std::string& url, int, int internalCode, const std::string& error) {
    if (internalCode != -1) logWarning("package file {}: {}", url, error);
  };
  _retry = LuaScheduler::getInstance()->schedule(
      [self](ScheduledTask*, double) {
        if (self) self->_updater->retryFailedTasks();
      },
      kRetrySeconds);
}

void ExtendPackage::run() {
  _isRunning = true;
  UserDefaults::setFlag(_keys.hasBegun, true);
  _updater->run();
}

void ExtendPackage::beginByItself() {
  if (!isOffered() || _updater) return;
  makeUpdater();
  if (mayUseMobileData() || app::getDevice()->getDeviceInfo().networkState == NetworkState::kWifi) run();
}

void ExtendPackage::beginByPlayer() {
  if (!isOffered()) return;
  if (!_updater) makeUpdater();
  run();
}

void ExtendPackage::setMayUseMobileData(bool may) {
  UserDefaults::setFlag(_keys.mayUseMobileData, may);
  if (!_updater) return;
  _updater->setIgnoreNetState(may);
  if (may) return run();
  if (app::getDevice()->getDeviceInfo().networkState != NetworkState::kMobile) return;
  _isRunning = false;
  _updater->pause();
}

void ExtendPackage::update(double progress) {
  const bool isDone = _updater->getTotalReceivedSize() >= _updater->getTotalExpectedSize();
  if (isDone && _index < _packages.size()) completePackage();
  // Reported last, so that a screen that shows the end of the progress finds `hasEnded` true.
  if (std::exchange(_lastProgress, progress) != progress) onProgress(progress);
}

void ExtendPackage::completePackage() {
  _retry->stop();
  const bool isLast = ++_index == _packages.size(), isFirstTime = !hasEnded();
  if (isLast) {
    UserDefaults::setFlag(_keys.hasEnded, true);
  } else {
    makeUpdater();
    _updater->run();
  }
  onPackageDone(isLast, isFirstTime);
}
