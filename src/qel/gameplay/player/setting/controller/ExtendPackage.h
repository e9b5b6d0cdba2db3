#pragma once

#include <string>
#include <vector>

#include "engine/stage/Scheduler.h"

class ExtendPackageUpdaterManager;

// A part of the game's art or sound that loads while the game runs: the voices, or the pictures. It begins by
// itself on Wi-Fi, and on mobile data once the player allows it. Failed files are tried again every 3 seconds.
class ExtendPackage : public Object {
 public:
  struct Keys {
    const char* mayUseMobileData;
    const char* hasBegun;
    const char* hasEnded;
  };
  // The packages load one after the other.
  ExtendPackage(std::vector<std::string> packages, Keys keys);
  ~ExtendPackage() override;

  // Off in versions of the game that bring everything along.
  static bool isOffered();
  bool hasBegun() const;
  bool hasEnded() const;
  // For Wi-Fi or the player: also what began before the game was last started.
  bool isWaiting() const { return !_isRunning && !hasEnded(); }

  void beginByItself();
  void beginByPlayer();
  bool mayUseMobileData() const;
  void setMayUseMobileData(bool may);

  int64_t getReceivedBytes() const;
  int64_t getExpectedBytes() const;

  Callback<void(double progress)> onProgress;
  // Each package, and whether it was the last one; `isFirstTime` unless it was complete before.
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
