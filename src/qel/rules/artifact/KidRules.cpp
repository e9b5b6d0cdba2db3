#include "qel/rules/artifact/KidRules.h"

#include <algorithm>

#include "database/DataReader.h"

std::string_view KidRules::getKey(ArtifactKidCategory category) {
  if (category == ArtifactKidCategory::kGrowing) return "kindergarten";
  return category == ArtifactKidCategory::kGraduated ? "university" : "love";
}

const Value& KidRules::getRarityConfig(int rarity) { return DataReader::getRecordById("KidRarity", rarity); }

int KidRules::getTopLevel(int rarity) { return getRarityConfig(rarity)["MaxLevel"].asInt32(); }

KidRules::Skill KidRules::getInnateSkill(const Value& kid) {
  return {DataReader::getRecordById("ArtifactKid", kid["configId"].text())["InnateSkill"].asText(),
          kid["level"].asInt32()};
}

KidRules::Skill KidRules::getGraduateSkill(const Value& kid, std::string_view field) {
  return {kid[field].asText(), getRarityConfig(kid["rarity"].asInt32())["SkillLevel"].asInt32(1)};
}

Value KidRules::getSkillDetails(const Value& kid) {
  Value levels = Value::map();
  for (const Skill& skill : {getInnateSkill(kid), getGraduateSkill(kid), getInnateSkill(kid["lover"])})
    if (skill) levels.set(skill.id, levels[skill.id].asInt() + skill.level);
  return levels;
}

RecoveringPoints RecoveringPoints::ofKid(int64_t count, int64_t since) {
  return {count, since, DataReader::getConfigValue("Kid_EnergyMax").asInt(),
          DataReader::getConfigValue("Kid_EnergyRecoverTime").asInt(1)};
}

RecoveringPoints RecoveringPoints::ofTours(int64_t count, int64_t since) {
  return {count, since, DataReader::getConfigValue("Tour_EnergyMax").asInt(),
          DataReader::getConfigValue("Tour_EnergyRecoverTime").asInt(1)};
}

RecoveringPoints RecoveringPoints::at(int64_t now) const {
  RecoveringPoints later = *this;
  const int64_t points = since > 0 ? std::min(limit - count, (now - since) / periodSeconds) : 0;
  if (points > 0) {
    later.count += points;
    later.since += points * periodSeconds;
  }
  if (later.isFull() || since == 0) later.since = now;
  return later;
}
