#pragma once

#include "engine/nodes/Node.h"
#include "foundation/Value.h"
#include "qel/gameplay/events/miniGame/model/gamePoint/MiniPlanePoint.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneBulletFactory.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneMember.h"
#include "qel/gameplay/events/miniGame/view/Bursts.h"

// The player's plane. It fires by itself. Once its energy is full, it fires double for a while.
class PlanePlayer : public PlaneMember {
 public:
  PlanePlayer(Node* layer, Ref<MiniPlanePoint> level, Value ammo, Bursts& bursts);

  float getPositionX() const { return _node->getPosition().x; }
  float getPositionY() const { return _node->getPosition().y; }
  // Moves the plane, but never out of the window.
  void move(Vec2 position);
  void update(double seconds);
  void hurt(Callback<void()> onBurstEnd = {});

  const PlaneBulletFactory::Bullets& getBullets() const { return _bullets.getBulletList(); }
  void removeBullets() { _bullets.removeAll(); }

  // Adds the energy for a destroyed plane. Does nothing during double fire.
  void gainEnergy();
  bool isFiringDouble() const { return _doubleSecondsLeft > 0; }
  // Returns how full the energy is or, during double fire, how much of its time is left, in per cent.
  float getEnergyPercent() const;

 private:
  void shoot();

  Ref<MiniPlanePoint> _level;
  Value _ammo;
  Bursts& _bursts;
  PlayerBulletFactory _bullets;
  double _untilShot = 0, _doubleSecondsLeft = 0;
  int _energy = 0;
};
