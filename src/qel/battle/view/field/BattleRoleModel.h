#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "foundation/DisposableObject.h"
#include "foundation/Value.h"
#include "qel/battle/core/records/BattleRecords.h"

class BattleViewContext;

// What the scene knows of a fighter: who it is, its health and rage, and what its buffs show. Fed by the
// fighter's records; changes of health and rage are told on the scene's dispatcher.
class BattleRoleModel : public DisposableObject {
 public:
  BattleRoleModel(BattleViewContext* context, const UnitDescription& unit);

  const std::string& getRoleId() const { return _unit.id; }
  const UnitDescription& getUnit() const { return _unit; }
  // The fighter turned into another one, or back.
  void setUnit(const UnitDescription& unit) { _unit = unit; }
  const std::string& getProtoId() const { return _unit.proto; }
  const std::string& getModelId() const { return _unit.model; }
  // Its record of the table "BattleModel".
  const Value& getModelConfig() const;
  // Places of side B count from 1, those of side A from -1.
  int getCellId() const;

  int64_t getHp() const { return _hp; }
  int64_t getMaxHp() const { return _unit.hpMax; }
  double getRp() const { return _rp; }
  double getMaxRp() const { return _unit.rpMax; }
  // Told also when nothing changed.
  void setHp(int64_t hp);
  void setRp(double rp);
  void setMaxHp(int64_t hp) { _unit.hpMax = hp; }
  void setMaxRp(double rp) { _unit.rpMax = rp; }
  bool isUniqueReady() const { return _unit.hasUniqueSkill && _rp >= _unit.rpMax && _unit.rpMax > 0; }

  // The skill runs whose blows it has blocked.
  void addBlockInfo(int act) {
    if (act) _blockedActs.insert(act);
  }
  bool getBlockInfo(int act) const { return _blockedActs.contains(act); }

  // A buff id that is there already is replaced.
  void addBuff(const AddBuffRecord& buff);
  void clrBuff(const EndedBuff& buff);
  void clrAllBuffs();
  struct Buff;
  struct Group {
    std::optional<int64_t> endTime;
  };
  struct Buff {
    std::string id;
    std::optional<int64_t> endTime;
    std::vector<std::string> displays;
    std::string group;
  };
  // In the order in which they came.
  const std::vector<Buff>& getBuffs() const { return _buffs; }
  const Buff* getBuffInfo(std::string_view id) const;
  // Of a group, the latest that it ever had.
  std::optional<int64_t> getBuffEndTime(std::string_view id) const;
  std::optional<int64_t> getMaxEndTimeByDisplay(std::string_view display) const;

  bool hasBuffStatus(std::string_view status) const { return getBuffStatus(status) != nullptr; }
  // With all that was recorded of it, such as the sealed cards.
  const BuffEffectInfo* getBuffStatus(std::string_view status) const;
  double getShieldValue() const { return _shield; }
  void setShieldValue(double shield) { _shield = shield; }
  int getExtraLives() const { return _extraLives; }
  double getResizeScale() const { return _resizeScale; }

 private:
  enum class BuffChange { kAdd, kRemove };
  void applyEffect(const BuffEffectInfo& effect, BuffChange change);
  std::optional<int64_t> endTimeOf(const Buff& buff) const;

  WeakRef<BattleViewContext> _context;
  UnitDescription _unit;
  int64_t _hp = 0;
  double _rp = 0;
  std::vector<Buff> _buffs;
  std::map<std::string, Group> _groups;
  std::map<std::string, BuffEffectInfo, std::less<>> _statuses;
  double _shield = 0, _resizeScale = 0;
  int _extraLives = 0;
  std::set<int> _blockedActs;
};
