#pragma once

#include "qel/rules/artifact/KidRules.h"

// A heroine's apprentice, called a kid. The classes below are for kids that grow, have graduated, or have a partner.
class ArtifactKid : public Object {
 public:
  using Skill = KidRules::Skill;
  ArtifactKid(std::string_view configId, std::string_view uid);

  // Takes over the kid's data, which the server always sends as a whole.
  virtual void synchronize(const Value& data);
  void setCategory(ArtifactKidCategory category) { _category = category; }

  const std::string& getUid() const { return _uid; }
  ArtifactKidCategory getCategory() const { return _category; }
  const std::string& getName() const { return _name; }
  bool hasName() const { return !_name.empty(); }
  ArtifactKidSex getSex() const { return static_cast<ArtifactKidSex>(_config["Sex"].asInt()); }
  // The kid's look: a record of "BattleModel".
  std::string getAppearanceId() const { return _config["Appearance"].asText(); }
  int getRarity() const { return _rarity; }
  // The name of the player who has the kid; "" for the player's own kids.
  const std::string& getNickName() const { return _nickName; }

  int getLevel() const { return _level; }
  int getMaxLevel() const { return KidRules::getTopLevel(_rarity); }
  bool isMaxLevel() const { return _level >= getMaxLevel(); }
  std::string getGrade() const;
  // Returns the name of the college where the kid studies or will study.
  std::string getCollegeStr() const;

  // The target of the kid's skills: which heroes they reach.
  std::string getTarget() const { return _config["Target"].asText(); }
  const Skill& getInnateSkill() const { return _innateSkill; }
  const Skill& getGraduateSkill() const { return _graduateSkill; }
  // Skill id to level, with the skill that the kid's partner adds.
  const Value& getSkillDetails() const { return _skillDetails; }

  // When these things happened, in seconds of the server's clock; 0 if they haven't happened yet.
  int64_t getCreateTime() const { return _createTime; }
  int64_t getGraduateTime() const { return _graduateTime; }
  int64_t getEngageTime() const { return _engageTime; }

  virtual bool canBeTutored(int64_t /*now*/) const { return false; }
  virtual bool hasRedPoint(int64_t /*now*/) const { return false; }
  bool isPublishing() const { return _wishEndTime != 0; }
  int64_t getWishEndTime() const { return _wishEndTime; }
  // True while the player has still to save or give up the skill that a repeated exam, a retake, has drawn. Until then
  // the kid finds no partner.
  virtual bool isRetaking() const { return false; }
  virtual const ArtifactKid* getLover() const { return nullptr; }

 private:
  std::string _uid, _name, _nickName;
  Value _config, _skillDetails;
  ArtifactKidCategory _category = ArtifactKidCategory::kGraduated;
  int _rarity = 11, _level = 1;
  Skill _innateSkill, _graduateSkill;
  int64_t _createTime = 0, _graduateTime = 0, _engageTime = 0, _wishEndTime = 0;
};

// A kid that is still growing. Once it has a name, it can take lessons. Each costs one point of its power and raises
// its level by one.
class ArtifactGrowingKid : public ArtifactKid {
 public:
  using ArtifactKid::ArtifactKid;
  void synchronize(const Value& data) override;

  RecoveringPoints getPower(int64_t now) const { return _power.at(now); }
  bool canBeTutored(int64_t now) const override { return hasName() && !isMaxLevel() && getPower(now).count > 0; }
  bool hasRedPoint(int64_t now) const override { return !hasName() || isMaxLevel() || getPower(now).isFull(); }

 private:
  RecoveringPoints _power;
};

// A kid that has graduated and has no partner.
class ArtifactGraduatedKid : public ArtifactKid {
 public:
  using ArtifactKid::ArtifactKid;
  void synchronize(const Value& data) override;

  // The skill that a retake has drawn, until it is saved or given up.
  const Skill& getRetakeSkill() const { return _retakeSkill; }
  bool isRetaking() const override { return bool(_retakeSkill); }

 private:
  Skill _retakeSkill;
};

// Another player's graduate.
class ArtifactKidFellow : public ArtifactKid {
 public:
  using ArtifactKid::ArtifactKid;
};

// A graduate who forms a duo with another player's graduate.
class ArtifactEngagedKid : public ArtifactKid {
 public:
  using ArtifactKid::ArtifactKid;
  void synchronize(const Value& data) override;

  const ArtifactKid* getLover() const override { return _lover.get(); }

 private:
  Ref<ArtifactKidFellow> _lover;
};
