#pragma once

#include <vector>

#include "engine/stage/Scheduler.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneQuadtree.h"

class PlaneMember;
class PlaneWarController;

// Finds in each frame what touches what, and tells the controller. It also counts the run's frames, paused ones
// included.
class PlaneCollision {
 public:
  explicit PlaneCollision(PlaneWarController& owner) : _owner(owner) {}
  ~PlaneCollision() { remove(); }

  void beginCheck();
  void pause() { _isStopped = true; }
  void resume() { _isStopped = false; }
  void remove();
  int64_t getCheckTime() const { return _checkTime; }

 private:
  void update();
  void rebuild();
  void checkPlayer();
  void checkPlayerBullets();
  void applyHit(PlaneMember& member);

  PlaneWarController& _owner;
  PlaneQuadtree _planeTree, _bulletTree;
  // All that flies in the present frame. An effect may take a plane or bullet out of its own list while the trees still
  // point at it.
  std::vector<Ref<PlaneMember>> _members;
  std::vector<PlaneMember*> _targets;
  Ref<ScheduledTask> _update;
  int64_t _checkTime = 0;
  bool _isStopped = false;
};
