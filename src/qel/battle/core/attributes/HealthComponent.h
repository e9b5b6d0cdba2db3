#pragma once

#include "qel/battle/core/basics/SmallList.h"
#include "qel/battle/core/basics/StateVisitor.h"

class BuffObject;

// A unit's health, its shields and its extra lives. Shields and lives belong to the buffs that gave
// them and are used up oldest first. Health is a whole number; at 0 only `setHp` brings it back.
class HealthComponent {
 public:
  using Sources = SmallList<BuffObject*, 4>;
  struct ShieldUse {
    double cost = 0;  // what the shields took
    Sources usedUp;
  };
  struct Change {
    double eft = 0;  // health lost or gained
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
  // A raised maximum raises the health by as much, a lowered one only caps it.
  void setMaxHp(double maxHp);
  bool isDying() const { return _hp <= 0; }

  // The dead take no damage and no healing.
  Change applyDamage(double value, double lowerLimit);
  Change applyRecovery(double value);

  double getShield() const { return _shield; }
  // With a limit, the shields together never hold more.
  double addShield(BuffObject& source, double value, double limit);
  void removeShield(BuffObject& source);
  ShieldUse consumeShield(double value);

  int getExtraLives() const { return _extraLives; }
  void addExtraLives(BuffObject& source, int lives);
  void removeExtraLives(BuffObject& source);
  // The buffs whose lives are used up once no life remains.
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
