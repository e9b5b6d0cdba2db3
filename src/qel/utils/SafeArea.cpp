/*
 * Combines the margin that the player chose with the cut-outs listed for the device model and
 * hands the result to the stage. The margin is stored under a key for each model, and storing it
 * applies the insets at once.
 */
#include "qel/utils/SafeArea.h"

#include <algorithm>

#include "engine/files/UserDefaults.h"
#include "engine/stage/Stage.h"
#include "host/App.h"
#include "host/Device.h"
#include "qel/base/config/ConfigReader.h"

namespace {

std::string edgeKey() {
  const std::string model = app::getDevice()->getDeviceInfo().deviceName;
  return model.empty() ? "desktop" : model;
}

}  // namespace

void applySafeArea() {
  const Value& notch = ConfigReader::getRecordById("NotchDevices", app::getDevice()->getDeviceInfo().deviceName);
  const auto edge = static_cast<float>(getStoredScreenEdge());
  auto larger = [&notch](float setting, const char* side) {
    return std::max(setting, static_cast<float>(notch[side].asNumber()));
  };
  // With 30 stored and a cut-out of 44 on the left and 0 on the right, the insets are 44 and 30.
  Stage::setSafeInsets({larger(edge, "left"), larger(edge, "right"), larger(0, "top"), larger(0, "bottom")});
}

// The range is enforced on reading: a stored 150 comes back as 100.
int getStoredScreenEdge() { return static_cast<int>(std::clamp<int64_t>(UserDefaults::getInt(edgeKey()), 0, 100)); }

void storeScreenEdge(int points) {
  UserDefaults::setInt(edgeKey(), points);
  applySafeArea();
}
