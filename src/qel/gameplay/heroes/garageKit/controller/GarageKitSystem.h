#pragma once

#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/gameplay/heroes/garageKit/model/GarageKitSchool.h"
#include "vosk/Facade.h"

class BagSystem;
class DevelopSystem;
class GarageKitService;
class SystemKeeper;

// The garage kits: figures of the heroes, which stand on the shelves, or layers, of their schools. The rules are in
// qel/rules/garageKit/.
class GarageKitSystem : public Facade<GarageKitService> {
 public:
  // Where a figure stands.
  struct Place {
    std::string schoolId, layerId, garageKitId;

    // These read and write {`schoolId`, `layerId`, `garageKitId`}, by which requests and popups name a figure.
    static Place fromValue(const Value& data);
    Value toValue() const;
  };

  void syncLogin(std::string_view part, const Value& data) override;
  void syncDiff(std::string_view part, const Value& data) override;

  // The schools are in the order of their table. Functions that look something up return null if there is no such id.
  const std::vector<GarageKitSchool>& getSchools() const { return _schools; }
  GarageKitSchool* getSchoolById(std::string_view schoolId);
  const std::vector<GarageKitLayer>* getGarageKitSchoolLayerListBySchoolId(std::string_view schoolId);
  const GarageKitLayer* getLayer(std::string_view schoolId, std::string_view layerId);
  const GarageKitHero* getFigure(const Place& place);

  // The attribute types that every layer shows.
  static const Value& getArrType();
  // These return attribute type to value: first what a layer gives with that many stars, then what all layers and
  // skills give now.
  Value refreshSchoolLayerAttrByIdAndLv(std::string_view schoolId, std::string_view layerId, int stars);
  Value refreshALLSchoolAttrMap() const;
  static auto sortGarageKitShowAttrByCfg(const Value& attrMap) { return HeroAttrTypeConfig::listForShow(attrMap); }

  bool checkHaveMaterial(const Value& costs) const;
  // True if the player can pay for the figure's activation or next star.
  bool hasGkHeroUpRedPoint(std::string_view schoolId, std::string_view layerId, std::string_view garageKitId);
  bool isSpecialSkillReady(const GarageKitSchool& school) const;
  bool hasSchoolRedPoint(const GarageKitSchool& school) const;
  bool hasRedPoint() override;

  // Activates the figure, or gives an active one its next star.
  void requestRaiseFigure(const Place& place);
  void requestRaiseSpecialSkill(std::string_view schoolId);

 protected:
  void userInject() override;

 private:
  void follow(bool isLogin);
  bool canRaise(const GarageKitHero& figure) const;

  Inject<BagSystem> _bagSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  std::vector<GarageKitSchool> _schools;
};
