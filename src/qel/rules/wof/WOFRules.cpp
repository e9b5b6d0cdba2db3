#include "qel/rules/wof/WOFRules.h"

#include <algorithm>
#include <cmath>

#include "database/DataReader.h"
#include "foundation/Format.h"

namespace {

Value inDiamonds(double amount) {
  return Value::map({{"id", "IR_Diamond"}, {"amount", static_cast<int64_t>(std::ceil(amount))}});
}

}  // namespace

const Value& WOFRules::getSetting(std::string_view name) {
  return DataReader::getConfigValue("WOF_PVE_" + std::string(name));
}

int64_t WOFRules::getMarchMs(WOFCell from, WOFCell to, double speed) {
  return std::lround(WOFGetMoveDistance(from, to) * getSetting("CellTime").asNumber() * 1000 / speed);
}

int WOFRules::getStamina(const Value& stamina, int64_t nowMs) {
  const int64_t regained =
      std::max<int64_t>(0, nowMs - stamina["time"].asInt(nowMs)) / 1000 / getSetting("StaminaTime").asInt();
  return static_cast<int>(std::min(stamina["count"].asInt() + regained, getSetting("Stamina").asInt()));
}

Value WOFRules::getWayBackPrice(int64_t leftMs) {
  return Value::list({inDiamonds(std::max<int64_t>(leftMs, 0) / 1000.0 / getSetting("SecondsPerDiamond").asNumber())});
}

Value WOFRules::getCureCost(int64_t hp) {
  Value costs = Value::list();
  for (const Value& cost : getSetting("HealCost").items())
    costs.add(Value::map({{"id", cost["id"]}, {"amount", static_cast<int64_t>(cost["amount"].asNumber() * hp)}}));
  return costs;
}

Value WOFRules::getCureAtOnceCost(int64_t missingHp, int64_t curingHp) {
  return getCureCost(std::max<int64_t>(0, missingHp - curingHp))
      .add(inDiamonds(missingHp / getSetting("HpPerDiamond").asNumber()));
}

double WOFRules::getTechBonus(const Value& techs, std::string_view effectType) {
  double bonus = 0;
  for (const auto& [id, tech] : DataReader::getDataTable("WOFTech").entries())
    for (const Value& effectId : DataReader::getRecordById("Skill", tech["Skill"].text())["SpecialEffect"].items())
      if (const Value& effect = DataReader::getRecordById("SkillSpecialEffect", effectId.text());
          effect["EffectType"] == effectType)
        bonus += effect["Grow"].asNumber() * techs[id]["level"].asNumber();
  return bonus;
}

const Value& WOFRules::getTechLevel(std::string_view techId, int level) {
  return DataReader::getRecordById("WOFTechLevel", StringFormat("{}_{}", techId, level));
}

Value WOFRules::findUnmet(const Value& conditions, const Standing& standing) {
  for (const Value& condition : conditions.items()) {
    const std::string_view type = condition["type"].text();
    if (type == "BOSS" && !standing.hasBeaten(condition["BossId"].asText())) return condition;
    // A condition that asks for level n is already met at level n - 1.
    if (type == "TECHLEVEL" && standing.getTechLevel(condition["techId"].asText()) + 1 < condition["level"].asInt())
      return condition;
    if (type != "CONQUER") continue;
    for (const Value& pos : condition["cell"].items())
      if (!standing.owns(WOFCell::of(pos))) return Value(condition).set("pos", pos);
  }
  return {};
}
