#include "qel/rules/growth/RefineRules.h"

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/strength/Strength.h"

namespace {

const Value& getRefineSteps() { return DataReader::getConfigValue("HR_AttrLimitUnlock"); }

const char* findRefinePrice(HeroRefineCategory category, HeroRefineTimes times) {
  const bool isTen = times == HeroRefineTimes::kTen;
  if (category == HeroRefineCategory::kAdvance) return isTen ? "HR_10HighConsume" : "HR_HighConsume";
  return isTen ? "HR_10NormalConsume" : "HR_NormalConsume";
}

}  // namespace

Value RefineRules::getCost(const Strength& strength, HeroRefineCategory category, HeroRefineTimes times) {
  Value costs = Value::list();
  for (const Value& cost : DataReader::getConfigValue(findRefinePrice(category, times)).items()) {
    const ConsumeFactor factor = strength.getEffectManager().getConsumeCache().getConsumeFactorByItemType(
        ConsumeEffectType::kHeroRefineCost, cost["id"].text());
    costs.add(Value::map({{"id", cost["id"]}, {"amount", factor.applyToCost(cost["amount"].asInt())}}));
  }
  return costs;
}

int RefineRules::getMinQuality() { return DataReader::getConfigValue("HR_Unlock")["Quality"].asInt32(); }
int RefineRules::getMaxQuality() { return getRefineSteps().items().back()["Quality"].asInt32(); }

std::optional<int> RefineRules::getStep(int quality) {
  std::optional<int> reached;
  for (const Value& step : getRefineSteps().items())
    if (step["Quality"].asInt() <= quality) reached = step["Quality"].asInt32();
  return reached;
}

int RefineRules::getNextStep(int quality) {
  for (const Value& step : getRefineSteps().items())
    if (step["Quality"].asInt() > quality) return step["Quality"].asInt32();
  return getMaxQuality();
}

int64_t RefineRules::getLimit(const Value& record, int quality) {
  if (quality < getMinQuality()) return 0;
  return record["InitialLimit"].asInt() + record["QualityLimit"][std::to_string(getStep(quality).value_or(0))].asInt();
}

Value RefineRules::getLimits(const HeroPrototype& prototype, int quality) {
  Value limits;
  if (quality < getMinQuality()) return limits;
  for (const Value& id : prototype.getConfig()["RefineId"].items()) {
    const Value& record = DataReader::requireRecordById("HeroRefine", id);
    limits.set(record["AttrType"].text(), getLimit(record, quality));
  }
  return limits;
}

bool RefineRules::isFull(const HeroPrototype& prototype, const Value& hero) {
  const Value limits = getLimits(prototype, hero["quality"].asInt32());
  return std::ranges::all_of(limits.entries(), [&](const Value::Entry& limit) {
    return hero["refine"][limit.key].asInt() >= limit.value.asInt();
  });
}
