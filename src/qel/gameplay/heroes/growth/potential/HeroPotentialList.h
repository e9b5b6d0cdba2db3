#pragma once

#include <vector>

#include "qel/rules/growth/PotentialRules.h"

// One potential of a hero: its record in "HeroPotential", and how far the player has brought it. A potential gives
// nothing until the player starts its "break"; see PotentialRules.h.
class HeroPotential {
 public:
  HeroPotential(const Value& config, int index) : _config(config), _index(index) {}
  // Takes over {`status`, `level`, `energy`}, each of which may be missing.
  void sync(const Value& data);

  std::string getId() const { return _config["Id"].asText(); }
  const Value& getConfig() const { return _config; }
  int getIndex() const { return _index; }
  bool getOpenStatus() const { return _config["OpenStatus"].isOn(); }
  bool getBreaKOpenStatus() const { return _config["BreakOpenStatus"].isOn(); }

  PotentialState getBreakStatus() const { return _status; }
  PotentialRules::Charge getCharge() const { return _charge; }
  int getLv() const { return _charge.level; }
  int getMaxlv() const { return _config["MaxLevel"].asInt32(); }
  std::string getBreakSkill() const { return _config["BreakSkill"].asText(); }
  PotentialBreakType getBreakType() const { return static_cast<PotentialBreakType>(_config["BreakType"].asInt()); }

  std::string getStageName() const;
  std::string getSkillName() const;
  // Returns what the break skill does. The text depends on the potential's position.
  std::string getSkillDesc() const;
  // Returns the data that `IconFactory::createPotentialIcon` takes.
  Value getIconInfo() const;

 private:
  Value _config;
  int _index;
  PotentialState _status = PotentialState::kNone;
  PotentialRules::Charge _charge;
};

// A hero's potentials in the order of their positions, which count from 1.
class HeroPotentialList {
 public:
  explicit HeroPotentialList(const Value& ids) { initRebornList(ids); }
  void initRebornList(const Value& ids);
  // Takes over changes by potential id. Ids of other potentials are ignored.
  void synchronize(const Value& data);

  const std::vector<HeroPotential>& getPotentialList() const { return _potentialList; }
  // Returns null if the hero has no potential with that id.
  const HeroPotential* getPotentialById(std::string_view id) const;
  // Returns null if there is no such position.
  const HeroPotential* getPotentialByIndex(int position) const;
  // Returns what the successful breaks add to the factor of the hero's combat.
  double getSubPotentialListFactor() const;

 private:
  std::vector<HeroPotential> _potentialList;
};
