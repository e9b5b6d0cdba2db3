#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/nodes/Node.h"
#include "foundation/Value.h"
#include "qel/gameplay/events/miniGame/model/proposal/ProposalEnemy.h"
#include "qel/gameplay/events/miniGame/model/proposal/ProposalEnemyGroup.h"
#include "qel/gameplay/events/miniGame/view/Bursts.h"

class ProposalController;
class ProposalPoint;

// Adds the bubbles, group by group, at places apart from each other.
class ProposalEnemyFactory {
 public:
  ProposalEnemyFactory(Node* mainPanel, Value waveArray, Value loveArray, ProposalController& controller);

  void build();
  void startGame() { _isRunning = true; }
  void update(double seconds);
  void pause();
  void resume();
  void endGame();
  // During a full love the groups come from `ProposalPoint::getLoveArray`, three times as fast.
  void startFullLove() { _isInLove = true; }
  void endFullLove() { _isInLove = false; }

  const ProposalPoint& getPointData() const;
  const std::vector<Ref<ProposalEnemy>>& getEnemyList() const { return _enemies; }
  void onClickedEnemy(ProposalEnemy& bubble) { bubble.onClicked(); }
  void removeEnemy(ProposalEnemy& bubble, bool isPopped);

 private:
  // An array of groups, which are played in order. After that its last five groups repeat.
  struct Stream {
    Value groupIds;
    size_t nextGroup = 0, bubblesSent = 0;
    std::optional<ProposalEnemyGroup> group;
    double wait = 0;
  };

  void sendNext(Stream& stream);
  void addBubble(const std::string& id);
  Vec2 findFreePlace() const;
  void showPop(const ProposalEnemy& bubble);

  Ref<Node> _mainPanel, _area;
  ProposalController& _controller;
  Ref<Bursts> _bursts = make<Bursts>("asset/ui/proposal/pop_1.svg");
  Stream _waves, _love;
  std::vector<Ref<ProposalEnemy>> _enemies;
  bool _isRunning = false, _isInLove = false;
};
