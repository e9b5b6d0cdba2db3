#pragma once

#include <vector>

#include "qel/rules/garageKit/GarageKitHero.h"

// A shelf of figures: a record of "GarageKitLayer". The highest step that their stars reach holds for all heroes, but
// only once every figure is active.
class GarageKitLayer {
 public:
  explicit GarageKitLayer(Value config);
  // Figure id to star.
  void synchronize(const Value& figures);

  std::string_view getId() const { return _config["Id"].text(); }
  const std::vector<GarageKitHero>& getGarageKitGroupList() const { return _figures; }
  // Null for one that stands elsewhere.
  const GarageKitHero* getFigureById(std::string_view garageKitId) const;

  int getCurrTotalStar() const;
  bool getIsCollectAll() const;
  // Every figure has all its stars.
  bool getCollectionFinish() const;

  // The text key of its name as it stands now.
  std::string_view getCurLayerDesc() const;
  // The stars of the next step; after the last, of the last.
  int getCurLayerEffectPointNum() const;
  bool getLayerIsMaxLv() const;
  bool geCurLayerIsMaxLv() const { return getLayerIsMaxLv(); }
  // Records of "SkillAttrEffect": what that many stars would give, and what it gives now. Empty for nothing.
  std::string_view getEffectIdAt(int stars) const { return findStep(stars)["Attr"].text(); }
  std::string_view getEffectId() const { return getIsCollectAll() ? getEffectIdAt(getCurrTotalStar()) : ""; }

 private:
  size_t countSteps(int stars) const;
  const Value& findStep(int stars) const { return _config["Steps"][countSteps(stars) - 1]; }

  Value _config;
  std::vector<GarageKitHero> _figures;
};
