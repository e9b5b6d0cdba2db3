#pragma once

#include "qel/rules/garageKit/GarageKitBasicSkill.h"
#include "qel/rules/garageKit/GarageKitLayer.h"

// A school's garage kits, as game and server both see them: a record of "GarageKitSchool". Its basic skill follows the
// stars of its figures; the special one costs paint, and can't pass the basic one.
class BaseGarageKitSchool {
 public:
  explicit BaseGarageKitSchool(Value config);
  // The player's whole `garageKit`: {`figures`: id to star, `skills`: school id to {`basic`, `special`}}.
  void synchronize(const Value& garageKit);

  std::string_view getId() const { return _config["Id"].text(); }
  const Value& getConfig() const { return _config; }
  const std::vector<GarageKitLayer>& getLayers() const { return _layers; }
  // Null for a layer of another school.
  const GarageKitLayer* getLayerById(std::string_view layerId) const;
  int getTotalStar() const;

  const GarageKitSchoolSkill& getBasicSkill() const { return _basic; }
  std::string_view getCurLvBasicSkillId() const { return _basic.getSkillId(); }
  int getCurrBasicSkillLevel() const { return _basic.getLevel(); }
  const Value& getBasicSkillArr() const { return _basic.getSkillIds(); }
  // For the level after that one; 0 at the top.
  int getBasicSkillNextLvNeedStarCount(int level) const { return _config["BasicStars"][level].asInt32(); }
  // The level that its stars have earned.
  int getDueBasicSkillLevel() const;

  const GarageKitSchoolSkill& getSpecialSkill() const { return _special; }
  std::string_view getCurLvSpecialSkillId() const { return _special.getSkillId(); }
  int getCurrSpecialSkillLevel() const { return _special.getLevel(); }
  const Value& getSpecialSkillArr() const { return _special.getSkillIds(); }
  bool getSpecialSkillIsMaxLv() const { return _special.isMaxLevel(); }
  // From that level to the next: a list of {`id`, `amount`}.
  const Value& getSpecialSkillUpCostItemList(int level) const { return _config["SpecialCost"][level]; }

  // Of either skill, by its present id.
  bool getSkillCanUpById(std::string_view skillId) const;
  bool getSkillIsMaxLvById(std::string_view skillId) const;

 private:
  Value _config;
  std::vector<GarageKitLayer> _layers;
  GarageKitSchoolSkill _basic, _special;
};

// The result code that tells why the special skill can't rise.
inline constexpr int kSpecialSkillWaitsForBasic = 51302;
