#include "qel/battle/view/field/BattleRoleModel.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/BattleViewEvents.h"

namespace {

constexpr std::string_view kStatuses[] = {"DAZED",    "FROZEN",   "NUMBED", "SILENT",          "BURNING",
                                          "BLEEDING", "POISONED", "POISON", "DAMAGE_IMMUNITY", "CARD_SEALED"};

std::vector<std::string> readDisplays(const Value& display) {
  std::vector<std::string> names;
  if (display.isText() && !display.text().empty()) names.emplace_back(display.text());
  for (const Value& name : display.items()) names.push_back(name.asText());
  return names;
}

}  // namespace

BattleRoleModel::BattleRoleModel(BattleViewContext* context, const UnitDescription& unit)
    : _context(context), _unit(unit), _hp(unit.hp), _rp(unit.rp) {}

const Value& BattleRoleModel::getModelConfig() const { return ConfigReader::getRecordById("BattleModel", _unit.model); }

int BattleRoleModel::getCellId() const {
  return static_cast<int>(_unit.pos[0] * ((_unit.pos[1] - 1) * 3 + _unit.pos[2]));
}

void BattleRoleModel::setHp(int64_t hp) {
  const int64_t diff = hp - std::exchange(_hp, hp);
  if (_context)
    _context->dispatch(Event(EVT_BATTLE_HP_CHANGED, Value::map({{"hp", hp}, {"diff", diff}, {"roleId", getRoleId()}})));
}

void BattleRoleModel::setRp(double rp) {
  const double diff = rp - std::exchange(_rp, rp);
  if (_context)
    _context->dispatch(Event(EVT_BATTLE_RP_CHANGED, Value::map({{"rp", rp}, {"diff", diff}, {"roleId", getRoleId()}})));
}

void BattleRoleModel::addBuff(const AddBuffRecord& record) {
  std::erase_if(_buffs, [&](const Buff& buff) { return buff.id == record.id; });
  Buff buff{record.id, record.endTime, readDisplays(record.display), record.group};
  if (!buff.group.empty()) {
    Group& group = _groups[buff.group];
    if (buff.endTime) group.endTime = std::max(*buff.endTime, group.endTime.value_or(0));
  }
  for (const BuffEffectInfo& effect : record.effects) applyEffect(effect, BuffChange::kAdd);
  _buffs.push_back(std::move(buff));
}

void BattleRoleModel::clrBuff(const EndedBuff& record) {
  if (std::erase_if(_buffs, [&](const Buff& buff) { return buff.id == record.id; }) == 0) return;
  for (const BuffEffectInfo& effect : record.effects) applyEffect(effect, BuffChange::kRemove);
}

void BattleRoleModel::clrAllBuffs() {
  _buffs.clear();
  _groups.clear();
  _statuses.clear();
  _shield = _resizeScale = 0;
  _extraLives = 0;
}

void BattleRoleModel::applyEffect(const BuffEffectInfo& effect, BuffChange change) {
  if (std::find(std::begin(kStatuses), std::end(kStatuses), effect.name) != std::end(kStatuses)) {
    if (change == BuffChange::kRemove && effect.counter.value_or(0) <= 0)
      _statuses.erase(effect.name);
    else
      _statuses.insert_or_assign(effect.name, effect);
  } else if (effect.name == "Shield") {
    _shield = effect.val.value_or(0);
  } else if (effect.name == "NeverDie") {
    _extraLives = static_cast<int>(effect.val.value_or(0));
  } else if (effect.name == "Resize") {
    _resizeScale += (change == BuffChange::kAdd ? 1 : -1) * effect.delta.value_or(0);
  }
}

const BattleRoleModel::Buff* BattleRoleModel::getBuffInfo(std::string_view id) const {
  auto found = std::find_if(_buffs.begin(), _buffs.end(), [id](const Buff& buff) { return buff.id == id; });
  return found == _buffs.end() ? nullptr : &*found;
}

std::optional<int64_t> BattleRoleModel::endTimeOf(const Buff& buff) const {
  auto group = _groups.find(buff.group);
  return group != _groups.end() && group->second.endTime ? group->second.endTime : buff.endTime;
}

std::optional<int64_t> BattleRoleModel::getBuffEndTime(std::string_view id) const {
  const Buff* buff = getBuffInfo(id);
  return buff ? endTimeOf(*buff) : std::nullopt;
}

std::optional<int64_t> BattleRoleModel::getMaxEndTimeByDisplay(std::string_view display) const {
  std::optional<int64_t> latest;
  for (const Buff& buff : _buffs) {
    if (std::find(buff.displays.begin(), buff.displays.end(), display) == buff.displays.end()) continue;
    latest = std::max(latest, endTimeOf(buff));
  }
  return latest;
}

const BuffEffectInfo* BattleRoleModel::getBuffStatus(std::string_view status) const {
  auto found = _statuses.find(status);
  return found == _statuses.end() || found->second.counter.value_or(0) <= 0 ? nullptr : &found->second;
}
