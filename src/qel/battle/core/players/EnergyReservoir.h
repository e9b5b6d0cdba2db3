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
  // In turn-based battles energy comes with the turns only.
  void setGrowsWithTime(bool grows, int64_t time);
  // Thousandths a second; 0 while it stands still.
  double getSpeed() const { return _speed; }
  // What so much time would bring.
  double calcGrowth(int ms);
  // What a rival's skill gives.
  double calcRivalGain();
  void endRound(int64_t time);

  // Buffs act on these; the reservoir has to hear of a change.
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
