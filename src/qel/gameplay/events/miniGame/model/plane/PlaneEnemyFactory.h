#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/nodes/Node.h"
#include "foundation/Value.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneBulletFactory.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneEnemy.h"
#include "qel/rules/miniGame/PlaneWaves.h"

class PlaneWarController;

// Sends the level's waves, and keeps everything that flies towards the player.
class PlaneEnemyFactory {
 public:
  PlaneEnemyFactory(Node* mainNode, const Value& waves, int64_t firstTimeMs, PlaneWarController& controller);

  void build();
  void pause() { _layer->pause(true); }
  void resume() { _layer->resume(true); }
  void remove();

  PlaneEnemy* createEnemy(const std::string& id, Vec2 from, const Value& path);
  // Returns the planes, bombs and pick-ups.
  const std::vector<Ref<PlaneEnemy>>& getEnemyList() const { return _enemies; }
  std::array<const PlaneBulletFactory*, 1> getBulletFactoryList() const { return {&_bullets}; }
  // Removes all bullets of the enemies, and destroys all planes in sight except the boss.
  void useBomb(PlaneEnemy& bomb);

  // The following methods are called by the enemies.
  PlaneBulletFactory& getBulletFactory() { return _bullets; }
  void dropEnemy(PlaneEnemy* enemy);
  void showSpark(Vec2 position);
  void showEnd(const PlaneEnemy& enemy, int64_t points, Callback<void()> onEnd);

 private:
  void update(double seconds);

  PlaneWarController& _controller;
  Ref<Node> _layer = make<Node>();
  PlaneBulletFactory _bullets{_layer.get()};
  std::vector<PlaneWaves::Arrival> _arrivals;
  size_t _nextArrival = 0;
  double _elapsedMs = 0;
  std::vector<Ref<PlaneEnemy>> _enemies;
};
