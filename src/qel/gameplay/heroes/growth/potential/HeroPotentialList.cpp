#include "qel/gameplay/heroes/growth/potential/HeroPotentialList.h"

#include <algorithm>

#include "qel/assets/style/Fonts.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"

void HeroPotential::sync(const Value& data) {
  _status = static_cast<PotentialState>(data["status"].asInt32(static_cast<int>(_status)));
  _charge = {data["level"].asInt32(_charge.level), data["energy"].asInt(_charge.energy)};
}

std::string HeroPotential::getStageName() const {
  return Strings::get(ConfigReader::getConfigValue("HeroPotential_StageName")[_index - 1].text());
}

std::string HeroPotential::getSkillName() const {
  return Strings::get(ConfigReader::getRecordById("Skill", getBreakSkill())["Name"].text());
}

std::string HeroPotential::getSkillDesc() const {
  const Value& keys = ConfigReader::getRecordById("Skill", getBreakSkill())["PotentialDesc"];
  return Strings::get(keys[std::to_string(_index)].text(),
                      {{"fontSize", 20}, {"color", "#FFFFFF"}, {"fontName", DEFAULT_TTF_FONT}});
}

Value HeroPotential::getIconInfo() const {
  return Value::map({{"id", getId()},
                     {"level", getLv()},
                     {"maxLevel", getMaxlv()},
                     {"anim", _status == PotentialState::kSucc},
                     {"isLock", _status == PotentialState::kNone}});
}

void HeroPotentialList::initRebornList(const Value& ids) {
  _potentialList.clear();
  for (const Value& id : ids.items())
    _potentialList.emplace_back(ConfigReader::getRecordById("HeroPotential", id),
                                static_cast<int>(_potentialList.size()) + 1);
}

void HeroPotentialList::synchronize(const Value& data) {
  for (HeroPotential& potential : _potentialList) potential.sync(data[potential.getId()]);
}

const HeroPotential* HeroPotentialList::getPotentialById(std::string_view id) const {
  const auto found = std::ranges::find(_potentialList, id, &HeroPotential::getId);
  return found == _potentialList.end() ? nullptr : &*found;
}

const HeroPotential* HeroPotentialList::getPotentialByIndex(int position) const {
  return position >= 1 && position <= std::ssize(_potentialList) ? &_potentialList[position - 1] : nullptr;
}

double HeroPotentialList::getSubPotentialListFactor() const {
  double factor = 0;
  for (const HeroPotential& potential : _potentialList)
    if (potential.getBreakStatus() == PotentialState::kSucc)
      factor += PotentialRules::getCombatFactor(potential.getIndex());
  return factor;
}
