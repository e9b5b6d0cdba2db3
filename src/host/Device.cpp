#include "host/Device.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <unistd.h>

#include "engine/files/UserDefaults.h"
#include "engine/stage/RenderBack.h"
#include "foundation/Digest.h"
#include "host/App.h"

DeviceInfo Device::getDeviceInfo() {
  constexpr const char* kDeviceId = "deviceId";
  if (UserDefaults::getText(kDeviceId).empty()) UserDefaults::setText(kDeviceId, randomToken());
  // Packages for phones name the model. A desktop computer shows its system instead.
  const std::string model = app::pkgConfig()["deviceModel"].asText();
  return {UserDefaults::getText(kDeviceId), model.empty() ? app::getPlatformName() : model, _networkState};
}

std::string Device::getIpAddress() {
  std::string address = "127.0.0.1";
  ifaddrs* all = nullptr;
  if (getifaddrs(&all) != 0) return address;
  for (ifaddrs* one = all; one; one = one->ifa_next) {
    if (!one->ifa_addr || one->ifa_addr->sa_family != AF_INET || one->ifa_flags & IFF_LOOPBACK) continue;
    char text[INET_ADDRSTRLEN];
    const auto* internet = reinterpret_cast<const sockaddr_in*>(one->ifa_addr);
    if (inet_ntop(AF_INET, &internet->sin_addr, text, sizeof text)) address = text;
    break;
  }
  freeifaddrs(all);
  return address;
}

void Device::copyStringToClipboard(std::string_view text) { RenderBack::copyToClipboard(text); }

void Device::setNetworkState(NetworkState state) {
  _networkState = state;
  std::vector<Callback<void()>> watchers = _networkWatchers;
  for (const auto& watcher : watchers) watcher();
  if (AppDelegate* delegate = app::getDelegate()) delegate->appNetworkChanged(Value::map({{"state", state}}));
}
