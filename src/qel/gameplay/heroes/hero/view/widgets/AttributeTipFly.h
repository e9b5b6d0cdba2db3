#pragma once

#include <deque>
#include <string>

#include "engine/nodes/Node.h"
#include "foundation/DisposableObject.h"

// Short green texts that rise and fade above one point, one every half second.
class AttributeTipFly : public DisposableObject {
 public:
  void start(Node* parent, Vec2 position);
  void addTip(std::string text) { _tips.push_back(std::move(text)); }
  void update();

 protected:
  void onDispose() override;

 private:
  void stop();

  std::deque<std::string> _tips;
  WeakRef<Node> _parent;
  Vec2 _position;
  int _timer = 0;
};
