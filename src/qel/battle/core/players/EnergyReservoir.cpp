/*
 * Works out energy on demand from an amount, the time it was noted and a speed, so time passing
 * changes no field. State, growth mode, rates and rounds all reach the speed through
 * `refreshSpeed`.
 */
#include "qel/battle/core/players/EnergyReservoir.h"

#include <algorithm>

void EnergyReservoir::initWithData(const EnergyFactor& factors) {
  _factors = factors;
  _energy = factors.base;
  refreshSpeed(0);
}

double EnergyReservoir::getEnergy(int64_t time) const {
  const double energy = _energy + _speed * static_cast<double>(time - _since) / 1000;
  return std::clamp(energy, 0.0, std::max(_factors.capacity, 0.0));
}

void EnergyReservoir::setEnergy(double energy, int64_t time) {
  _energy = std::clamp(energy, 0.0, std::max(_factors.capacity, 0.0));
  _since = time;
}

void EnergyReservoir::setState(State state, int64_t time) {
  _state = state;
  refreshSpeed(time);
}

void EnergyReservoir::setGrowsWithTime(bool grows, int64_t time) {
  _growsWithTime = grows;
  refreshSpeed(time);
}

void EnergyReservoir::refreshSpeed(int64_t time) {
  // Books the growth at the old speed before the speed changes, or the new one would count back to
  // `_since`. With 2000 noted at speed 500, 4000 ms later this stores 2000 + 500 * 4 = 4000.
  setEnergy(getEnergy(time), time);
  const bool isOwnCombo = _state == State::kCombo || _state == State::kFriendCombo;
  _speed = !_growsWithTime ? 0 : isOwnCombo ? _factors.combo : calcGrowth(1000);
}

double EnergyReservoir::calcGrowth(int ms) { return std::max(_factors.speed * _speedRate.value(), 0.0) * ms / 1000; }

double EnergyReservoir::calcRivalGain() { return std::max(_factors.rusc * _growthRate.value(), 0.0); }

void EnergyReservoir::endRound(int64_t time) {
  _factors.speed += _factors.speedStepVariation;
  refreshSpeed(time);
}
