#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/Callback.h"

enum class NetworkState { kNone = 0, kWifi = 1, kMobile = 2 };

struct DeviceInfo {
  // The same at every start, on this machine only.
  std::string deviceId;
  std::string deviceName;
  NetworkState networkState = NetworkState::kWifi;
};

// How the device is held. A desktop computer never reports.
class Motion : public Object {
 public:
  struct Report {
    struct {
      float roll = 0, pitch = 0, yaw = 0;
    } eulor;
  };
  Callback<void(const Report&)> onMotion;
  void start() { _started = true; }
  void stop() { _started = false; }
  // From the sensor, or from a test.
  void tell(const Report& report) {
    if (_started) onMotion(report);
  }

 private:
  bool _started = false;
};

// The phone, as far as a desktop computer can play one.
class Device : public Object {
 public:
  DeviceInfo getDeviceInfo();
  std::string getIpAddress();
  Motion* getMotion() { return _motion.get(); }
  void copyStringToClipboard(std::string_view text);
  // A desktop computer stands still.
  void vibrate(float /*seconds*/) {}

  // For as long as the callback's object lives (`Callback::of`).
  void watchNetwork(Callback<void()> changed) { _networkWatchers.push_back(std::move(changed)); }
  // From a test. The game hears of it by its delegate.
  void setNetworkState(NetworkState state);

 private:
  std::vector<Callback<void()>> _networkWatchers;
  Ref<Motion> _motion = make<Motion>();
  NetworkState _networkState = NetworkState::kWifi;
};
