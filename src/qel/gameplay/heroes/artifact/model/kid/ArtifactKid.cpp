/*
 * Fills kids from the server's data and looks up their texts in the config. The base class reads
 * what the kinds share, and each derived `synchronize` calls it before reading its own part. The
 * config record is fetched once, in the constructor, and stays the same afterwards.
 */
#include "qel/gameplay/heroes/artifact/model/kid/ArtifactKid.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"

ArtifactKid::ArtifactKid(std::string_view configId, std::string_view uid)
    : _uid(uid), _config(ConfigReader::getRecordById("ArtifactKid", configId)) {}

void ArtifactKid::synchronize(const Value& data) {
  _name = data["name"].asText();
  _nickName = data["nickname"].asText();
  // Rarity and level keep their present values if they are missing; the other fields are
  // overwritten either way.
  _rarity = data["rarity"].asInt32(_rarity);
  _level = data["level"].asInt32(_level);
  _innateSkill = KidRules::getInnateSkill(data);
  _graduateSkill = KidRules::getGraduateSkill(data);
  _skillDetails = KidRules::getSkillDetails(data);
  _createTime = data["createTime"].asInt();
  _graduateTime = data["graduateTime"].asInt();
  _engageTime = data["engageTime"].asInt();
  _wishEndTime = data["wishUntil"].asInt();
}

std::string ArtifactKid::getGrade() const {
  std::string_view key;
  // The last entry whose level is reached wins, so entries must ascend: with levels 1, 10 and 20,
  // a kid of level 12 gets the grade of 10. Below them all, the first entry serves.
  for (const auto& [level, grade] : ConfigReader::getConfigValue("Kid_Grades").entries())
    if (key.empty() || Value(level).asInt() <= _level) key = grade.text();
  return Strings::get(key);
}

std::string ArtifactKid::getCollegeStr() const {
  return Strings::get(KidRules::getRarityConfig(_rarity)["College"].text());
}

void ArtifactGrowingKid::synchronize(const Value& data) {
  ArtifactKid::synchronize(data);
  _power = RecoveringPoints::ofKid(data["power"].asInt(), data["powerTime"].asInt());
}

void ArtifactGraduatedKid::synchronize(const Value& data) {
  ArtifactKid::synchronize(data);
  _retakeSkill = KidRules::getGraduateSkill(data, "retakeSkill");
}

void ArtifactEngagedKid::synchronize(const Value& data) {
  ArtifactKid::synchronize(data);
  const Value& lover = data["lover"];
  if (!lover) return;
  // Each update with a partner builds a new object, so don't keep a pointer from `getLover` across
  // updates.
  _lover = make<ArtifactKidFellow>(lover["configId"].text(), lover["babyUid"].text());
  _lover->synchronize(lover);
}
