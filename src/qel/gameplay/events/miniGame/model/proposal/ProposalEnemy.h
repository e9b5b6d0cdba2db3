#pragma once

#include <string>
#include <string_view>

#include "engine/nodes/Node.h"
#include "foundation/Ref.h"
#include "foundation/Value.h"

class ProposalEnemyFactory;

// One bubble: a row of "MiniProposeEnemy". If it takes several taps, it shows how many are left. It blinks before it
// disappears.
class ProposalEnemy : public Object {
 public:
  ProposalEnemy(const std::string& id, ProposalEnemyFactory& owner);

  std::string getId() const { return _config["Id"].asText(); }
  std::string_view getBubbleType() const { return _config["BubbleType"].text(); }
  std::string_view getRewardType() const { return _config["RewardType"].text(); }
  int64_t getRewardValue() const { return _config["RewardNum"].asInt(); }
  double getLastTime() const { return _config["Time"].asNumber() / 1000; }
  int getEndure() const { return _endure; }

  void addToParent(Node* panel, Vec2 position);
  void onClicked();
  void pause() { _isRunning = false; }
  void resume() { _isRunning = true; }
  void update(double seconds);
  void remove();

  // The bubble's place in the spawn area.
  Vec2 pos;

 private:
  void showEndure();

  Value _config;
  ProposalEnemyFactory& _owner;
  Ref<Node> _node;
  int _endure;
  double _runTime = 0;
  bool _isRunning = true;
};
