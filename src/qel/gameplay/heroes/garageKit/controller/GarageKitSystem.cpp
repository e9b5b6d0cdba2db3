/*
 * Builds the schools from their table, keeps them in step with the player's record, and answers
 * what the screens ask about figures, attributes and red points. `userInject` has to fill
 * `_schools` before a sync, since `follow` only updates schools that exist. Requests change
 * nothing here themselves: new state comes in through the syncs, and a success is told by an
 * event.
 */
#include "qel/gameplay/heroes/garageKit/controller/GarageKitSystem.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/gameplay/heroes/garageKit/GarageKitEvents.h"
#include "qel/gameplay/heroes/garageKit/service/GarageKitService.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/strength/Strength.h"
#include "qel/rules/strength/StrengthSource.h"

GarageKitSystem::Place GarageKitSystem::Place::fromValue(const Value& data) {
  return {data["schoolId"].asText(), data["layerId"].asText(), data["garageKitId"].asText()};
}

Value GarageKitSystem::Place::toValue() const {
  return Value::map({{"schoolId", schoolId}, {"layerId", layerId}, {"garageKitId", garageKitId}});
}

// This is the only place that adds schools. The vector isn't resized later, so a pointer from
// `getSchoolById` stays valid while the system lives.
void GarageKitSystem::userInject() {
  for (const auto& [id, school] : ConfigReader::getDataTable("GarageKitSchool").entries())
    _schools.emplace_back(school);
}

// Both syncs ignore their arguments and read the record again. They differ only in the flag, which
// keeps levels that come with the login from counting as a rise.
void GarageKitSystem::syncLogin(std::string_view, const Value&) { follow(true); }
void GarageKitSystem::syncDiff(std::string_view, const Value&) { follow(false); }

// Reads the player's whole record, which already holds the latest changes.
void GarageKitSystem::follow(bool isLogin) {
  const Value& garageKit = _developSystem->getPlayer()->getStrength().getData()["garageKit"];
  for (GarageKitSchool& school : _schools) school.follow(garageKit, isLogin);
}

GarageKitSchool* GarageKitSystem::getSchoolById(std::string_view schoolId) {
  const auto found = std::ranges::find(_schools, schoolId, &GarageKitSchool::getId);
  return found == _schools.end() ? nullptr : &*found;
}

const std::vector<GarageKitLayer>* GarageKitSystem::getGarageKitSchoolLayerListBySchoolId(std::string_view schoolId) {
  const GarageKitSchool* school = getSchoolById(schoolId);
  return school ? &school->getLayers() : nullptr;
}

const GarageKitLayer* GarageKitSystem::getLayer(std::string_view schoolId, std::string_view layerId) {
  const GarageKitSchool* school = getSchoolById(schoolId);
  return school ? school->getLayerById(layerId) : nullptr;
}

// An unknown id at any step gives null: a wrong school makes `getLayer` return null, and that ends
// the search here.
const GarageKitHero* GarageKitSystem::getFigure(const Place& place) {
  const GarageKitLayer* layer = getLayer(place.schoolId, place.layerId);
  return layer ? layer->getFigureById(place.garageKitId) : nullptr;
}

const Value& GarageKitSystem::getArrType() { return ConfigReader::getConfigValue("GarageKit_AttrTypes"); }

// Gives an empty map both for an unknown layer and for a number of stars that has no effect, so
// callers needn't tell the two apart.
Value GarageKitSystem::refreshSchoolLayerAttrByIdAndLv(std::string_view schoolId, std::string_view layerId, int stars) {
  const GarageKitLayer* layer = getLayer(schoolId, layerId);
  const auto effect = layer ? AttrEffectFormula::getAttrMapByEffectId(layer->getEffectIdAt(stars)) : std::nullopt;
  return effect ? effect->attrMap : Value::map();
}

// Adds up the cached effects that come from garage kits and skips other sources. Two effects of 10
// and 5 on one type give 15; the first of them relies on a type not yet in `sums` reading as 0.
Value GarageKitSystem::refreshALLSchoolAttrMap() const {
  Value sums = Value::map();
  for (const AttrEffect& effect : _developSystem->getPlayer()->getEffectManager().getRangeAttrCache())
    if (effect.effectFromName == AttrSystemName::kGarageKit)
      sums.set(effect.attrType, sums[effect.attrType].asNumber() + effect.attrNum);
  return sums;
}

bool GarageKitSystem::checkHaveMaterial(const Value& costs) const { return _bagSystem->checkCostsEnough(costs); }

// Covers activation as well as stars, since it doesn't ask whether the figure is active. At the
// highest star the answer is false, whatever the player owns.
bool GarageKitSystem::canRaise(const GarageKitHero& figure) const {
  return !figure.isMaxStar() && checkHaveMaterial(figure.getCostList());
}

bool GarageKitSystem::hasGkHeroUpRedPoint(std::string_view schoolId, std::string_view layerId,
                                          std::string_view garageKitId) {
  const GarageKitLayer* layer = getLayer(schoolId, layerId);
  const GarageKitHero* figure = layer ? layer->getFigureById(garageKitId) : nullptr;
  return figure && canRaise(*figure);
}

// Two things must hold: the school's rules allow the present skill to rise, and the player can pay
// the cost listed for its present level.
bool GarageKitSystem::isSpecialSkillReady(const GarageKitSchool& school) const {
  return school.getSkillCanUpById(school.getCurLvSpecialSkillId()) &&
         checkHaveMaterial(school.getSpecialSkillUpCostItemList(school.getCurrSpecialSkillLevel()));
}

// One figure that can be raised is enough, and the search stops there. The skill is looked at only
// if no figure qualifies.
bool GarageKitSystem::hasSchoolRedPoint(const GarageKitSchool& school) const {
  for (const GarageKitLayer& layer : school.getLayers())
    for (const GarageKitHero& figure : layer.getGarageKitGroupList())
      if (canRaise(figure)) return true;
  return isSpecialSkillReady(school);
}

// The unlock is checked first, so a locked feature shows no red point even if the materials are
// there.
bool GarageKitSystem::hasRedPoint() {
  return _systemKeeper->isUnlock("GarageKit_System") &&
         std::ranges::any_of(_schools, [this](const GarageKitSchool& school) { return hasSchoolRedPoint(school); });
}

void GarageKitSystem::requestRaiseFigure(const Place& place) {
  // Must come before the request, so that the screen can compare the heroes' combat values once
  // the rise has succeeded.
  _developSystem->saveTopHerosCombat();
  const GarageKitHero* figure = getFigure(place);
  // Activation and stars are separate requests with separate events. The choice rests on the
  // figure's state at this moment, so callers needn't make it.
  if (figure && figure->getIsActive())
    getService()->requestRaiseFigure(place.toValue(), true,
                                     onSuccess([this] { dispatch(Event(EVT_GARAGE_KIT_HERO_UPSTAR_SUCC)); }));
  else
    getService()->requestActivateFigure(place.toValue(), true,
                                        onSuccess([this] { dispatch(Event(EVT_GARAGE_KIT_HERO_ACTIVE_SUCC)); }));
}

// Stores the combat values first, as `requestRaiseFigure` does, and dispatches its event only on
// success.
void GarageKitSystem::requestRaiseSpecialSkill(std::string_view schoolId) {
  _developSystem->saveTopHerosCombat();
  const auto tell = [this] { dispatch(Event(EVT_GARAGE_KIT_SPECIAL_SKILL_UPSTAR_SUCC)); };
  getService()->requestRaiseSpecialSkill(Value::map({{"schoolId", schoolId}}), true, onSuccess(tell));
}
