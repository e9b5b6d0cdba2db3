#pragma once

#include <optional>
#include <string>

#include "engine/nodes/Node.h"
#include "engine/stage/Scheduler.h"
#include "foundation/Ref.h"
#include "qel/gameplay/events/miniGame/model/gamePoint/MiniPlanePoint.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneBulletFactory.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneCollision.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneEnemy.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneEnemyFactory.h"
#include "qel/gameplay/events/miniGame/model/plane/PlanePlayer.h"
#include "qel/gameplay/events/miniGame/model/plane/PlanePlayerFactory.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneWarBgFactory.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneWarFightData.h"
#include "qel/gameplay/events/miniGame/view/Bursts.h"

// The level of a run, and the functions that it calls. `gameOver` and `win` are called once at most, but one run can
// call both.
struct PlaneRunData {
  std::string pointId;
  Callback<void()> gameOver, win, addScore, addItem;
};

// One run of the plane war, from its start to a win or a loss. It fills the whole window and sends no requests.
class PlaneWarController : public Object {
 public:
  // Nothing moves before `build`.
  PlaneWarController(Node* parent, PlaneRunData data);
  ~PlaneWarController() override;

  void build();
  void pause();
  void resume();
  // Stops the run and removes what flies. Further calls do no harm.
  void remove();

  bool getIsGameOver() const { return _isGameOver; }
  // Returns how many frames the run has lasted, paused ones included.
  int64_t getPlayTime() const { return _collision.getCheckTime(); }
  const PlaneWarFightData& getFightData() const { return _fightData; }
  const Ref<MiniPlanePoint>& getPointData() const { return _pointData; }
  PlaneEnemyFactory& getEnemyFactory() { return _enemyFactory; }
  PlanePlayerFactory& getPlayerFactory() { return _playerFactory; }
  PlanePlayer* getPlayer() const { return _playerFactory.getPlayer(); }

  // What follows is for the parts of the run. `schedule` calls `update` in each frame in which the run isn't paused.
  // Bursts play on during a pause.
  void schedule(Callback<void(double seconds)> update);
  Node* getMainNode() const { return _mainNode.get(); }
  Node* getTextNode() const { return _textNode.get(); }
  Bursts& getBursts() const { return *_bursts; }
  Bursts& getSparks() const { return *_sparks; }

  // Called when the player's plane touches something. For a hit by one of the player's bullets, `enemyOnceHurt` and
  // `bulletHurt` are both called.
  void playerHurt(PlaneEnemy& plane);
  void enemyBulletHurt(PlaneBullet& bullet);
  void enemyOnceHurt(PlaneEnemy& enemy);
  void bulletHurt(PlaneBullet& bullet) { bullet.remove(); }
  void addBomb(PlaneEnemy& bomb) { _enemyFactory.useBomb(bomb); }
  void addItem(PlaneEnemy& pickUp);

  void enemyHurt(PlaneEnemy& enemy, Callback<void()> onDestroyed = {}, Callback<void()> onBurstEnd = {});
  void hurtAllEnemy();
  void winGame();
  void gameOver();

 private:
  void onDrag(Node* layer, TouchEventType type);

  PlaneRunData _data;
  Ref<Node> _mainNode = make<Node>(), _textNode = make<Node>(), _touchLayer = make<Node>();
  Ref<Bursts> _bursts = make<Bursts>("asset/ui/miniGame/blast_1.svg"),
              _sparks = make<Bursts>("asset/ui/miniGame/spark_1.svg");
  Ref<MiniPlanePoint> _pointData;
  Ref<LuaScheduler> _scheduler = make<LuaScheduler>();
  PlaneEnemyFactory _enemyFactory;
  PlanePlayerFactory _playerFactory;
  Ref<PlaneWarBgFactory> _bgFactory;
  PlaneCollision _collision{*this};
  PlaneWarFightData _fightData;
  std::optional<Vec2> _touchPosition;
  bool _isGameOver = false;
};
