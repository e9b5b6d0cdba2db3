#pragma once

#include "engine/nodes/Node.h"
#include "foundation/Value.h"
#include "qel/gameplay/events/miniGame/model/plane/PlanePlayer.h"

class PlaneWarController;

// Makes the player's plane, and stops the plane and its bullets during a pause.
class PlanePlayerFactory {
 public:
  PlanePlayerFactory(Node* mainNode, PlaneWarController& controller) : _controller(controller) {
    mainNode->addChild(_layer, 2);
  }

  void build(const Value& ammo);
  void pause() { _layer->pause(true); }
  void resume() { _layer->resume(true); }
  void remove() {
    if (_player) _player->removeBullets();
  }

  // Returns null before `build`.
  PlanePlayer* getPlayer() const { return _player.get(); }

 private:
  PlaneWarController& _controller;
  Ref<Node> _layer = make<Node>();
  Ref<PlanePlayer> _player;
};
