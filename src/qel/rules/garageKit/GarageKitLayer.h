#pragma once

#include <vector>

#include "qel/rules/garageKit/GarageKitHero.h"

// A shelf of figures, a record of "GarageKitLayer". The stars of its figures reach steps, and the highest step's effect
// helps all heroes, but only once every figure is active.
class GarageKitLayer {
 public:
  explicit GarageKitLayer(Value config);
  // `figures` maps figure ids to stars.
  void synchronize(const Value& figures);

  std::string_view getId() const { return _config["Id"].text(); }
  const std::vector<GarageKitHero>& getGarageKitGroupList() const { return _figures; }
  // Returns null if the figure isn't on this shelf.
  const GarageKitHero* getFigureById(std::string_view garageKitId) const;

  int getCurrTotalStar() const;
  bool getIsCollectAll() const;
  // True if every figure has all its stars.
  bool getCollectionFinish() const;

  // Returns the text key of the shelf's present name, which changes with the steps.
  std::string_view getCurLayerDesc() const;
  // Returns the stars that the next step needs; after the last step, those that it needed.
  int getCurLayerEffectPointNum() const;
  bool getLayerIsMaxLv() const;
  bool geCurLayerIsMaxLv() const { return getLayerIsMaxLv(); }
  // These return a record's id in "SkillAttrEffect", or "" for no effect: the first for that many stars, the second for
  // the shelf as it is.
  std::string_view getEffectIdAt(int stars) const { return findStep(stars)["Attr"].text(); }
  std::string_view getEffectId() const { return getIsCollectAll() ? getEffectIdAt(getCurrTotalStar()) : ""; }

 private:
  size_t countSteps(int stars) const;
  const Value& findStep(int stars) const { return _config["Steps"][countSteps(stars) - 1]; }

  Value _config;
  std::vector<GarageKitHero> _figures;
};
