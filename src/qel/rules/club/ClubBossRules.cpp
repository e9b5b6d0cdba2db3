#include "qel/rules/club/ClubBossRules.h"

#include <cmath>

#include "database/DataReader.h"
#include "foundation/TimeUtil.h"
#include "qel/rules/ResetUtils.h"

std::vector<std::string> ClubBossRules::makeChain() {
  std::vector<std::string> chain;
  for (std::string id = DataReader::getConfigValue("ClubBossInitialPoint").asText(); !id.empty();
       id = DataReader::requireRecordById("ClubStagePoint", id)["NextPoint"][0].asText())
    chain.push_back(id);
  return chain;
}

int64_t ClubBossRules::toHpPct(int64_t health, int64_t fullHealth) {
  return (health * kFullHealth + fullHealth - 1) / fullHealth;
}

bool ClubBossRules::isBeyond(double progressPoint, int64_t hpPct) {
  return std::llround(progressPoint * kFullHealth) < kFullHealth - hpPct;
}

std::string ClubBossRules::getProgressKey(std::string_view pointId, size_t index) {
  return std::string(pointId) + '_' + std::to_string(index);
}

bool ClubBossRules::hasSettledIn(int64_t now, int64_t lastJoinTime, int64_t joinedClubCount) {
  return joinedClubCount == 1 || now - lastJoinTime > kHoursToSettleIn * 3600;
}

bool ClubBossRules::isOpenDay(int64_t now) {
  return !DataReader::getConfigValue("ClubBossOpenDate")[ResetUtils::getWeek(now) - 1].isNothing();
}

bool ClubBossRules::isOpen(int64_t now) {
  const Value& window = DataReader::getConfigValue("ClubBossOpenTime");
  return isOpenDay(now) && getTimeToday(now, window[0].text()) <= now && now <= getTimeToday(now, window[1].text());
}

int64_t ClubBossRules::getTimeToday(int64_t now, std::string_view clock) {
  return ResetUtils::getDayZeroTime(now) + TimeUtil::getSecByString(clock);
}
