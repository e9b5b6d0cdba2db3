#pragma once

#include <string>

#include "engine/Geometry.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Value.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneMember.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneWarConfig.h"

class PlaneEnemyFactory;

// A plane, a bomb or a pick-up on its way across the window: a row of "MiniPlaneEnemy".
class PlaneEnemy : public PlaneMember {
 public:
  PlaneEnemy(PlaneEnemyFactory& factory, const Value& config);

  void fly(Vec2 from, const Value& path);
  // Lets time pass. The enemy shoots when its next shot is due.
  void update(double seconds);

  std::string getId() const { return _config["Id"].asText(); }
  PlaneEnemyType getEnemyType() const override { return _enemyType; }
  bool isGameOverEnemy() const { return _config["IsEnd"].isOn(); }
  // Returns the id of its reward in "Reward"; "" if it has none.
  std::string getBoomReward() const { return _config["Reward"].asText(); }
  bool isInSight() const;
  int getHp() const { return _hp; }
  void setHp(int hp) { _hp = hp; }

  // Takes one point of health. If that destroys the enemy, `onDestroyed` gets the points that it is worth. Does nothing
  // once the enemy is gone.
  void hurt(const Callback<void(int64_t points)>& onDestroyed, Callback<void()> onBurstEnd = {});
  void remove();

 private:
  void sway();
  void shoot();
  void showHit();

  PlaneEnemyFactory& _factory;
  Value _config;
  PlaneEnemyType _enemyType;
  int _hp;
  double _untilShot;
  Ref<Bar> _healthBar;
  bool _isGone = false;
};
