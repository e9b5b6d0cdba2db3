#pragma once

#include <string>
#include <vector>

#include "engine/stage/Scheduler.h"

class ExtendPackageUpdaterManager;

// A part of the game that loads while the player plays: the voices, or the pictures. The download starts by itself
// after the login if the device is on Wi-Fi, or if the player allows mobile data. Files that have failed are tried
// again every 3 seconds.
class ExtendPackage : public Object {
 public:
  // Names under which this device keeps the settings and the state of the download.
  struct Keys {
    const char* mayUseMobileData;
    const char* hasBegun;
    const char* hasEnded;
  };
  // Takes the names of the packages. They load one after the other.
  ExtendPackage(std::vector<std::string> packages, Keys keys);
  ~ExtendPackage() override;

  // False in versions of the game that are installed with all voices and pictures.
  static bool isOffered();
  bool hasBegun() const;
  bool hasEnded() const;
  // True if the download isn't complete and wasn't started, or was stopped because mobile data are no longer allowed.
  // The player can start it.
  bool isWaiting() const { return !_isRunning && !hasEnded(); }

  void beginByItself();
  void beginByPlayer();
  bool mayUseMobileData() const;
  void setMayUseMobileData(bool may);

  int64_t getReceivedBytes() const;
  int64_t getExpectedBytes() const;

  Callback<void(double progress)> onProgress;
  // Called when one of the packages is complete. `isLast` tells whether it was the last one. `isFirstTime` is false if
  // this device had all packages complete before.
  Callback<void(bool isLast, bool isFirstTime)> onPackageDone;

 private:
  void makeUpdater();
  void run();
  void update(double progress);
  void completePackage();

  std::vector<std::string> _packages;
  Keys _keys;
  size_t _index = 0;
  Ref<ExtendPackageUpdaterManager> _updater;
  Ref<ScheduledTask> _retry;
  bool _isRunning = false;
  double _lastProgress = -1;
};
