#pragma once

#include "qel/battle/core/BattleSetup.h"
#include "qel/battle/core/attributes/AttributeNumber.h"
#include "qel/battle/core/basics/StateVisitor.h"

// A player's energy. It grows by itself with logic time, so nothing has to step it.
class EnergyReservoir {
 public:
  enum class State : uint8_t { kIdle, kCombo, kFriendCombo, kEnemyCombo };

  void initWithData(const EnergyFactor& factors);
  double getBaseEnergy() const { return _factors.base; }
  double getCapacity() const { return _factors.capacity; }

  double getEnergy(int64_t time) const;
  void setEnergy(double energy, int64_t time);
  void change(double energy, int64_t time) { setEnergy(getEnergy(time) + energy, time); }

  State getState() const { return _state; }
  void setState(State state, int64_t time);
  // Sets whether energy grows with time. In turn-based battles it doesn't: each turn brings some instead.
  void setGrowsWithTime(bool grows, int64_t time);
  // Returns the growth in thousandths a second, also while the energy is at its maximum. 0 if energy doesn't grow with
  // time.
  double getSpeed() const { return _speed; }
  // Returns how much energy grows in `ms` outside of the player's own combos.
  double calcGrowth(int ms);
  // Returns how much energy the player gets when the rival uses a skill.
  double calcRivalGain();
  void endRound(int64_t time);

  // The rates can be changed by buffs. Call `rateChanged` after a change.
  AttributeNumber& getSpeedRate() { return _speedRate; }
  AttributeNumber& getGrowthRate() { return _growthRate; }
  void rateChanged(int64_t time) { refreshSpeed(time); }

  void visitState(StateVisitor& visit) const {
    visit("energy", _energy);
    visit("energySince", _since);
    visit("energySpeed", _speed);
  }

 private:
  void refreshSpeed(int64_t time);

  EnergyFactor _factors;
  State _state = State::kIdle;
  bool _growsWithTime = true;
  double _energy = 0;  // at the time `_since`
  int64_t _since = 0;
  double _speed = 0;
  AttributeNumber _speedRate{1}, _growthRate{1};
};
