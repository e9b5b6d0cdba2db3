/*
 * Binds a script from the library to one owner. Numbers from the skill's data are copied at
 * construction and looked up before the script's own settings, while the data and the script are
 * kept by pointer, so both must outlive the skill.
 */
#include "qel/battle/core/skills/BattleSkill.h"

#include <stdexcept>

#include "foundation/Format.h"

namespace {

constexpr std::string_view kDamageFactors = "dmgFactor";

}  // namespace

BattleSkill::BattleSkill(const SkillData& data, SkillKind kind, BattleEntity& owner, const SkillLibrary& library)
    : _data(&data), _kind(kind), _owner(&owner), _prototype(library.find(data.proto)) {
  if (!_prototype) throw std::invalid_argument(StringFormat("Skill for name {} is not defined!", data.proto.text()));
  _main = _prototype->findAction("main");
  for (const auto& [name, value] : data.args) {
    if (name == kDamageFactors)
      _damageFactors = {value[0].asNumber(), value[1].asNumber(), value[2].asNumber()};
    else
      _settings.push_back({Name::of(name), value.asNumber()});
  }
}

// The first action that lists the figure state wins, so the script's order decides if two of them
// list it.
const BattleSkillAction* BattleSkill::getEntryAction(Name figureState) const {
  for (const BattleSkillAction& action : _prototype->getActions())
    if (action.getFigureStates().has(figureState)) return &action;
  return _main;
}

double BattleSkill::getSetting(Name name) const {
  for (const SkillPrototype::Setting& setting : _settings)
    if (setting.name == name) return setting.value;
  for (const SkillPrototype::Setting& setting : _prototype->getSettings())
    if (setting.name == name) return setting.value;
  throw std::logic_error(StringFormat("skill {} has no setting \"{}\"", _prototype->getName(), name.text()));
}
