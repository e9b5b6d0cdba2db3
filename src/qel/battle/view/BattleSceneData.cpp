/*
 * Turns a battle's config into the states of the speed and skip buttons and picks the starting
 * speed. `setSpeed` checks against the levels `setupButtons` leaves, so it belongs after it.
 */
#include "qel/battle/view/BattleSceneData.h"

#include <algorithm>

#include "qel/base/config/GameConfigs.h"

void BattleSceneData::setupButtons(const Value& battleConfig, bool isTopSpeedUnlocked) {
  speedLevels.clear();
  for (const char* level : {"S1", "S2", "S3", "S4", "S5"})
    if (battleConfig["BattleControllerSpeed"][level].isOn() &&
        battleConfig["BattleControllerSpeed"][level].text() != "FALSE")
      speedLevels.emplace_back(level);
  if (!isTopSpeedUnlocked) std::erase(speedLevels, "S5");
  // With S1 and S5 configured and S5 not unlocked, one level remains: the button is locked and not
  // enabled. With no level it is neither.
  speedButton = {.enabled = speedLevels.size() > 1,
                 .inVisible = battleConfig.has("SpeedButton") && battleConfig["SpeedButton"].asInt() == 0,
                 .locked = speedLevels.size() == 1};

  const int64_t mode = battleConfig["IsSkip"]["SkipMode"].asInt(), wait = battleConfig["IsSkip"]["SkipTime"].asInt();
  skipButton = {.enabled = mode != 0 && wait >= 0,
                .inVisible = mode == 0 || wait == -1,
                .locked = mode != 0 && wait != 0,
                .waitTips = "Arean_Text117",
                .waitTime = static_cast<int>(std::max<int64_t>(0, wait))};
  // This replaces the whole state, so the wait and a hidden button are dropped too.
  if (GameConfigs::isOn("forceOpenBattleSkip")) skipButton = {.enabled = true};
}

void BattleSceneData::setSpeed(const std::string& level) {
  const bool isOffered = std::find(speedLevels.begin(), speedLevels.end(), level) != speedLevels.end();
  // An empty list accepts any level, which also keeps `front` from being called on it.
  initSpeed = isOffered || speedLevels.empty() ? level : speedLevels.front();
}
