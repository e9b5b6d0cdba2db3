#include "qel/rules/Energy.h"

#include <algorithm>

#include "database/DataReader.h"

int64_t Energy::getPeriod() {
  return std::max<int64_t>(1, DataReader::getDataByNameIdAndKey("Reset", "Power_Recover", "ResetSystem")["cd"].asInt());
}

int64_t Energy::getLimit(int64_t playerLevel) {
  return DataReader::getDataByNameIdAndKey("PlayerLevel", playerLevel, "PowerLimit").asInt();
}

int64_t Energy::getLevelUpGift(int64_t levels) { return DataReader::getConfigValue("LevelUp_Power").asInt() * levels; }

Energy Energy::recovered(int64_t playerLevel, int64_t now) const {
  const int64_t limit = getLimit(playerLevel), period = getPeriod();
  if (count >= limit) return {count, 0};
  if (recoverTime == 0) return {count, now};
  const int64_t points = std::min(limit - count, std::max<int64_t>(0, now - recoverTime) / period);
  return {count + points, count + points == limit ? 0 : recoverTime + points * period};
}
