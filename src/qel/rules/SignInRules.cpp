#include "qel/rules/SignInRules.h"

#include "database/DataReader.h"
#include "qel/rules/ResetUtils.h"

const Value& SignInRules::getMonth(int64_t now) {
  const int64_t day = ResetUtils::toPlayerDay(now);
  const std::string year = ResetUtils::getYear(day), month = ResetUtils::getMonth(day);
  // A month of one certain year may have a record of its own. Otherwise each year uses the same one.
  const Value& special = DataReader::getRecordById("MonthCheckIn", "MonthlySign" + year + month);
  return special ? special : DataReader::getRecordById("MonthCheckIn", "MonthlySign" + month);
}

int SignInRules::getDoubleVipLevel(const Value& month, int day) {
  return month["MemberDouble"].empty() ? month["VIPDouble"][day - 1].asInt32() : 0;
}

bool SignInRules::doublesForMember(const Value& month, int day) { return month["MemberDouble"][day - 1].isOn(); }

bool SignInRules::doublesForVip(const Value& month, int day, int vipLevel) {
  const int needed = getDoubleVipLevel(month, day);
  return needed != 0 && needed <= vipLevel;
}

const Value& SignInRules::getNextAccReward(int takenCount) {
  return DataReader::getConfigValue("CheckInRewardTotal")[takenCount];
}
