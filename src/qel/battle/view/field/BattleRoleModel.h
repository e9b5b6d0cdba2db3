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

// What the scene knows of a fighter: who they are, their health and rage, and what their buffs show. The fighter's
// records set it, and events on the scene's dispatcher tell of changes of health and rage.
class BattleRoleModel : public DisposableObject {
 public:
  BattleRoleModel(BattleViewContext* context, const UnitDescription& unit);

  const std::string& getRoleId() const { return _unit.id; }
  const UnitDescription& getUnit() const { return _unit; }
  // Called when the fighter has turned into another one, or back.
  void setUnit(const UnitDescription& unit) { _unit = unit; }
  const std::string& getProtoId() const { return _unit.proto; }
  const std::string& getModelId() const { return _unit.model; }
  // Returns the fighter's record of the table "BattleModel".
  const Value& getModelConfig() const;
  // Returns the number of the fighter's cell. Cells of side B count up from 1, those of side A down from -1.
  int getCellId() const;

  int64_t getHp() const { return _hp; }
  int64_t getMaxHp() const { return _unit.hpMax; }
  double getRp() const { return _rp; }
  double getMaxRp() const { return _unit.rpMax; }
  // Both send an event, even if the value is the same as before.
  void setHp(int64_t hp);
  void setRp(double rp);
  void setMaxHp(int64_t hp) { _unit.hpMax = hp; }
  void setMaxRp(double rp) { _unit.rpMax = rp; }
  bool isUniqueReady() const { return _unit.hasUniqueSkill && _rp >= _unit.rpMax && _unit.rpMax > 0; }

  // Note, and return, whether the fighter has blocked a blow in a skill run. `act` is the run's id.
  void addBlockInfo(int act) {
    if (act) _blockedActs.insert(act);
  }
  bool getBlockInfo(int act) const { return _blockedActs.contains(act); }

  // Adds a buff, or replaces the one with the same id.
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
  // Returns the buffs in the order in which they came.
  const std::vector<Buff>& getBuffs() const { return _buffs; }
  const Buff* getBuffInfo(std::string_view id) const;
  // Returns the logic time in ms at which a buff ends, or `std::nullopt` if it has no end or the fighter doesn't have
  // it. For a buff of a group, it is the latest end that the group has ever had.
  std::optional<int64_t> getBuffEndTime(std::string_view id) const;
  std::optional<int64_t> getMaxEndTimeByDisplay(std::string_view display) const;

  bool hasBuffStatus(std::string_view status) const { return getBuffStatus(status) != nullptr; }
  // Returns a status with all that was recorded of it, such as the sealed cards. Null if the fighter doesn't have it,
  // or if it is none of those that the scene shows.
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
