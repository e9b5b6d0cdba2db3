#include "qel/rules/club/ClubDravokRules.h"

#include "database/DataReader.h"
#include "qel/rules/Rewards.h"

int64_t ClubDravokRules::getPacksADay() { return DataReader::getConfigValue("DraVok_PackNumber").asInt(5); }

int64_t ClubDravokRules::getReopensADay() {
  return getFreeReopens() + static_cast<int64_t>(DataReader::getConfigValue("DraVok_ReopenPrices").size());
}

int64_t ClubDravokRules::getFreeReopens() { return DataReader::getConfigValue("DraVok_FreeReopens").asInt(); }

int64_t ClubDravokRules::getReopenPrice(int64_t reopens) {
  const int64_t paid = reopens - getFreeReopens();
  return paid < 0 ? 0 : DataReader::getConfigValue("DraVok_ReopenPrices")[paid].asInt();
}

Value ClubDravokRules::sumRewards(const Value& packs) {
  Value rewards = Value::list();
  for (const Value& pack : packs.items())
    rewards.add(DataReader::getRecordById("Reward", pack["rewardId"].text())["Content"]);
  return Rewards::merge(rewards);
}
