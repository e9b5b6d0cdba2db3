#pragma once

#include <vector>

#include "qel/rules/growth/PotentialRules.h"

// One potential of a hero: its record in "HeroPotential", and how far he has come with it.
class HeroPotential {
 public:
  HeroPotential(const Value& config, int index) : _config(config), _index(index) {}
  // {`status`, `level`, `energy`}, each if it has changed.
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
  // What the break skill does at this position.
  std::string getSkillDesc() const;
  // For `IconFactory::createPotentialIcon`.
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
  // By id; unknown ones are skipped.
  void synchronize(const Value& data);

  const std::vector<HeroPotential>& getPotentialList() const { return _potentialList; }
  // Null when there is none such.
  const HeroPotential* getPotentialById(std::string_view id) const;
  const HeroPotential* getPotentialByIndex(int position) const;
  // What the succeeded breaks add to the factor of his combat.
  double getSubPotentialListFactor() const;

 private:
  std::vector<HeroPotential> _potentialList;
};
