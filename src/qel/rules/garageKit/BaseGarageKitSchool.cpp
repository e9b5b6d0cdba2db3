/*
 * Derives a school's state from its figures and its two skills. `synchronize` hands the player's
 * stars to the layers, and the saved status and level to the skills; the questions about stars and
 * upgrades are then answered from that. The stars don't raise the basic skill here:
 * `getDueBasicSkillLevel` only tells the level they have earned.
 */
#include "qel/rules/garageKit/BaseGarageKitSchool.h"

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/strength/StrengthSource.h"

// The skills read `_config`, which is initialized before them because it is declared first. Keep
// that order in the class.
BaseGarageKitSchool::BaseGarageKitSchool(Value config)
    : _config(std::move(config)),
      _basic("basic", _config["BasicSkill"], _config["BasicCombat"]),
      _special("special", _config["SpecialSkill"], _config["SpecialCombat"]) {
  for (const Value& id : _config["Layers"].items())
    _layers.emplace_back(DataReader::requireRecordById("GarageKitLayer", id));
  // Without this first effect, `rCreateEffect` and `removeEffect` would do nothing.
  for (GarageKitBasicSkill* skill : {&_basic, &_special}) skill->createAttrEffect(AttrSystemName::kGarageKit);
}

void BaseGarageKitSchool::synchronize(const Value& garageKit) {
  for (GarageKitLayer& layer : _layers) layer.synchronize(garageKit["figures"]);
  for (GarageKitBasicSkill* skill : {&_basic, &_special}) {
    skill->sync(garageKit["skills"][getId()][skill->getId()]);
    // The skill's own `sync` doesn't renew the effect at the top level.
    if (skill->getStatus() == GarageKitBasicSkillState::kMaxLevel) skill->rCreateEffect();
    // A skill that is locked again must not keep the effect of its former level.
    if (skill->getStatus() == GarageKitBasicSkillState::kLock) skill->removeEffect();
  }
}

const GarageKitLayer* BaseGarageKitSchool::getLayerById(std::string_view layerId) const {
  const auto found = std::ranges::find(_layers, layerId, &GarageKitLayer::getId);
  // The pointer leads into `_layers`, so it must not outlive the school.
  return found == _layers.end() ? nullptr : &*found;
}

int BaseGarageKitSchool::getTotalStar() const {
  int stars = 0;
  for (const GarageKitLayer& layer : _layers) stars += layer.getCurrTotalStar();
  return stars;
}

int BaseGarageKitSchool::getDueBasicSkillLevel() const {
  const auto isReached = [stars = getTotalStar()](const Value& needed) { return stars >= needed.asInt(); };
  // If `BasicStars` is 5, 12 and 20, a total of 13 stars reaches two entries, which makes level 2.
  return static_cast<int>(std::ranges::count_if(_config["BasicStars"].items(), isReached));
}

bool BaseGarageKitSchool::getSkillCanUpById(std::string_view skillId) const {
  if (skillId == _basic.getSkillId()) return !_basic.isMaxLevel();
  // The special skill has to be strictly lower before it rises: with the basic skill at 3 it can
  // go from 2 to 3, but not from 3 to 4. An id of neither skill gives false.
  return skillId == _special.getSkillId() && !_special.isMaxLevel() && _special.getLevel() < _basic.getLevel();
}

bool BaseGarageKitSchool::getSkillIsMaxLvById(std::string_view skillId) const {
  if (skillId == _basic.getSkillId()) return _basic.isMaxLevel();
  return skillId == _special.getSkillId() && _special.isMaxLevel();
}
