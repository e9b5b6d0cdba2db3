#include "qel/utils/SafeArea.h"

#include "engine/Stage.h"
#include "host/App.h"
#include "host/Device.h"
#include "qel/base/config/ConfigReader.h"

void applySafeArea(const Insets& playerSetting) {
  const Value& notch = ConfigReader::getRecordById("NotchDevices", app::getDevice()->getDeviceInfo().deviceName);
  auto larger = [&notch](float setting, const char* side) { return std::max(setting, static_cast<float>(notch[side].asNumber())); };
  Stage::setSafeInsets({larger(playerSetting.left, "left"), larger(playerSetting.right, "right"),
                        larger(playerSetting.top, "top"), larger(playerSetting.bottom, "bottom")});
}
