#pragma once

#include "qel/battle/core/basics/SmallList.h"
#include "qel/battle/core/basics/StateVisitor.h"

class BuffObject;

// A unit's health, its shields and its extra lives. Shields and lives belong to the buffs that gave them, and the
// oldest are used up first. Health is a whole number. A unit with 0 health is dead, and only `setHp` brings it back.
class HealthComponent {
 public:
  using Sources = SmallList<BuffObject*, 4>;
  struct ShieldUse {
    double cost = 0;  // the damage that the shields took
    Sources usedUp;
  };
  struct Change {
    double eft = 0;  // health lost or gained
    // True if not all of the damage could take effect: the lower limit was reached, or there was less health left.
    bool limited = false;
    bool deadly = false;
  };

  void setup(double hp, double maxHp) {
    _hp = hp;
    _maxHp = maxHp;
  }

  double getHp() const { return _hp; }
  double getMaxHp() const { return _maxHp; }
  double getHpRatio() const { return _maxHp > 0 ? _hp / _maxHp : 0; }
  void setHp(double hp) { _hp = hp; }
  // Raising the maximum raises the health by as much, lowering it only caps the health.
  void setMaxHp(double maxHp);
  bool isDying() const { return _hp <= 0; }

  // Change the health of a living unit; nothing happens to a dead one. Damage leaves at least `lowerLimit` health.
  Change applyDamage(double value, double lowerLimit);
  Change applyRecovery(double value);

  double getShield() const { return _shield; }
  // Adds a shield and returns how much it holds. With a `limit` above 0, it holds only what the unit's other shields
  // leave of the limit.
  double addShield(BuffObject& source, double value, double limit);
  void removeShield(BuffObject& source);
  // Lets the shields take as much of the damage as they can.
  ShieldUse consumeShield(double value);

  int getExtraLives() const { return _extraLives; }
  void addExtraLives(BuffObject& source, int lives);
  void removeExtraLives(BuffObject& source);
  // Uses up one extra life. If it was the last one, returns the buffs that gave the lives, otherwise an empty list.
  Sources consumeExtraLife();

  void visitState(StateVisitor& visit) const {
    visit("hp", _hp);
    visit("maxHp", _maxHp);
    visit("shield", _shield);
    visit("extraLives", _extraLives);
  }

 private:
  struct Share {
    BuffObject* source;
    double left;
  };
  double _hp = 0, _maxHp = 0, _shield = 0;
  int _extraLives = 0;
  SmallList<Share, 4> _shields, _lives;
};
