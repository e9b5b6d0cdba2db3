#include "qel/rules/growth/StudyGroupRules.h"

#include <cmath>
#include <tuple>

#include "database/DataReader.h"

namespace {

const Value* findExtraSlot(int number) {
  for (const auto& [id, record] : DataReader::getDataTable("CramSchool").entries())
    if (record["Next"].asInt() == number) return &record;
  return nullptr;
}

}  // namespace

bool StudyGroupRules::Elite::ranksBefore(const Elite& other) const {
  return std::tie(other.quality, other.level, id) < std::tie(quality, level, other.id);
}

int StudyGroupRules::getFreeSlots() { return DataReader::getConfigValue("CramSchool_DefaultNum").asInt32(); }
int64_t StudyGroupRules::getCoolDownSeconds() { return DataReader::getConfigValue("CramSchool_cdTime").asInt(); }
int64_t StudyGroupRules::getFullQuickenCost() { return DataReader::getConfigValue("CramSchool_CostDimond").asInt(); }

int64_t StudyGroupRules::getQuickenCost(double secondsLeft) {
  return static_cast<int64_t>(
      std::ceil(secondsLeft * static_cast<double>(getFullQuickenCost()) / static_cast<double>(getCoolDownSeconds())));
}

const Value& StudyGroupRules::getUnlockConfig(int slot) {
  static const Value nothing;
  const Value* found = &nothing;
  for (int number = 1; number <= slot - getFreeSlots() && findExtraSlot(number); ++number)
    found = findExtraSlot(number);
  return *found;
}

Value StudyGroupRules::getUnlockCosts(int slot) {
  const Value& price = getUnlockConfig(slot)["Condition"];
  return price ? Value::list({Value::map({{"id", price["CostItem"]}, {"amount", price["CostNum"]}})}) : Value::list();
}
