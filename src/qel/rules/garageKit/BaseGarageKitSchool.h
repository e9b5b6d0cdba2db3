#pragma once

#include "qel/rules/garageKit/GarageKitBasicSkill.h"
#include "qel/rules/garageKit/GarageKitLayer.h"

// A school's garage kits, a record of "GarageKitSchool", for both game and server. The school's basic skill rises with
// the stars of its figures. Its special skill costs paint, and can't be higher than the basic one.
class BaseGarageKitSchool {
 public:
  explicit BaseGarageKitSchool(Value config);
  // `garageKit` is the player's whole record of that name: {`figures`: id to star, `skills`: school id to {`basic`,
  // `special`}}.
  void synchronize(const Value& garageKit);

  std::string_view getId() const { return _config["Id"].text(); }
  const Value& getConfig() const { return _config; }
  const std::vector<GarageKitLayer>& getLayers() const { return _layers; }
  // Returns null if the school has no such layer.
  const GarageKitLayer* getLayerById(std::string_view layerId) const;
  int getTotalStar() const;

  const GarageKitSchoolSkill& getBasicSkill() const { return _basic; }
  std::string_view getCurLvBasicSkillId() const { return _basic.getSkillId(); }
  int getCurrBasicSkillLevel() const { return _basic.getLevel(); }
  const Value& getBasicSkillArr() const { return _basic.getSkillIds(); }
  // Returns how many stars the level after that one needs, or 0 at the top.
  int getBasicSkillNextLvNeedStarCount(int level) const { return _config["BasicStars"][level].asInt32(); }
  // Returns the level that the stars of the figures have earned.
  int getDueBasicSkillLevel() const;

  const GarageKitSchoolSkill& getSpecialSkill() const { return _special; }
  std::string_view getCurLvSpecialSkillId() const { return _special.getSkillId(); }
  int getCurrSpecialSkillLevel() const { return _special.getLevel(); }
  const Value& getSpecialSkillArr() const { return _special.getSkillIds(); }
  bool getSpecialSkillIsMaxLv() const { return _special.isMaxLevel(); }
  // Returns the costs from that level to the next, as a list of {`id`, `amount`}.
  const Value& getSpecialSkillUpCostItemList(int level) const { return _config["SpecialCost"][level]; }

  // These are for both skills. `skillId` is the id that the skill has at its present level.
  bool getSkillCanUpById(std::string_view skillId) const;
  bool getSkillIsMaxLvById(std::string_view skillId) const;

 private:
  Value _config;
  std::vector<GarageKitLayer> _layers;
  GarageKitSchoolSkill _basic, _special;
};

// The result code if the special skill can't rise because it would be higher than the basic one.
inline constexpr int kSpecialSkillWaitsForBasic = 51302;
