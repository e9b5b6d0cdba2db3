#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/Callback.h"

enum class NetworkState { kNone = 0, kWifi = 1, kMobile = 2 };

struct DeviceInfo {
  // A random id that is made at the first start and kept from then on.
  std::string deviceId;
  std::string deviceName;
  NetworkState networkState = NetworkState::kWifi;
};

// How the device is tilted. A desktop computer never reports anything.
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
  // Reports a movement. Called by the sensor or by a test.
  void tell(const Report& report) {
    if (_started) onMotion(report);
  }

 private:
  bool _started = false;
};

// The phone that the game runs on. A desktop computer plays its part as far as it can.
class Device : public Object {
 public:
  DeviceInfo getDeviceInfo();
  std::string getIpAddress();
  Motion* getMotion() { return _motion.get(); }
  void copyStringToClipboard(std::string_view text);
  // Does nothing on a desktop computer.
  void vibrate(float /*seconds*/) {}

  // Calls back whenever the network state changes. Use `Callback::of`, since a callback can't be removed.
  void watchNetwork(Callback<void()> changed) { _networkWatchers.push_back(std::move(changed)); }
  // Called by tests. Also tells the game's delegate.
  void setNetworkState(NetworkState state);

 private:
  std::vector<Callback<void()>> _networkWatchers;
  Ref<Motion> _motion = make<Motion>();
  NetworkState _networkState = NetworkState::kWifi;
};
