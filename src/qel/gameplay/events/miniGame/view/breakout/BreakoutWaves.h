#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/nodes/Node.h"
#include "foundation/DisposableObject.h"
#include "foundation/Value.h"
#include "qel/gameplay/events/miniGame/model/breakout/Breakout.h"
#include "qel/gameplay/events/miniGame/view/breakout/BreakoutEnemy.h"

// Base of the two factories that make the boss and send the enemies.
class BreakoutWaves : public DisposableObject {
 public:
  // What the factory tells the screen of the game.
  class Delegate {
   public:
    virtual void dieCallback(bool isBoss, const std::string& enemyId) = 0;
    // `doFinalEffect` is called when the boss has lost all health, `showLetter` when the boss has then landed.
    virtual void doFinalEffect() = 0;
    virtual void showLetter() = 0;
    // Called when `NewBreakoutEnemyFactory` has sent its first list of groups, and begins with the one that it repeats.
    virtual void changeRoleSpeed() = 0;
    // `getBgSpeed` and `moveToCenter` are for `BreakoutEnemyFactory`. After `stopCreateEnemy`, it calls `moveToCenter`
    // in each frame in which no enemy is left.
    virtual float getBgSpeed() const = 0;
    virtual void moveToCenter() = 0;

   protected:
    ~Delegate() = default;
  };

  void setDelegate(Delegate* delegate) { _delegate = delegate; }
  Delegate& getDelegate() const { return *_delegate; }
  const std::vector<Ref<BreakoutEnemy>>& getEnemyList() const { return _enemyList; }
  BreakoutEnemy* getBoss() const { return _boss.get(); }

  void createBoss();
  virtual void start();
  // Stops the factory for good.
  void pause() { _isPaused = true; }
  void stopCreateEnemy() { _isStopped = true; }
  void enterShowTime();

  void createEnemy(const std::string& id, kBreakoutRoad road);
  virtual void removeEnemy(BreakoutEnemy* enemy);
  void removeBoss() { _boss = nullptr; }

 protected:
  BreakoutWaves(Node* mainNode, std::string bossId, Value armyList)
      : _mainNode(mainNode), _armyList(std::move(armyList)), _bossId(std::move(bossId)) {}

  // Returns the group that is sent next.
  const Value& getGroup() const;
  // Sends the group's enemies, each on another lane. A lane with a greater weight is more likely, one with 0 gets
  // nobody.
  void sendEnemies(const Value& group, std::array<int64_t, 3> weights);
  // Goes on to the next group. Returns true if the list of groups has ended; it then begins anew.
  bool advance();

  virtual Ref<BreakoutEnemy> makeActor(const std::string& id, kBreakoutRoad road) = 0;
  virtual void sendGroup() = 0;
  // Returns the milliseconds to wait, from a "delay" of the tables.
  virtual double chooseWait(const Value& delay) const = 0;
  virtual void update(float seconds);
  void onDispose() override;

  Ref<Node> _mainNode;
  Value _armyList;
  size_t _armyIndex = 0, _groupIndex = 0;
  double _waitMs = 0;
  bool _isStopped = false;

 private:
  const Value& getGroups() const;

  std::string _bossId;
  Delegate* _delegate = nullptr;
  std::vector<Ref<BreakoutEnemy>> _enemyList;
  Ref<BreakoutEnemy> _boss;
  double _sinceGroupMs = 0;
  bool _isPaused = false;
};
