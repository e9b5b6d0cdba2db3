/*
 * Makes the player's plane from the run's level data, and hooks its `update` to the controller's
 * scheduler.
 */
#include "qel/gameplay/events/miniGame/model/plane/PlanePlayerFactory.h"

#include "qel/gameplay/events/miniGame/model/plane/PlaneWarController.h"

void PlanePlayerFactory::build(const Value& ammo) {
  _player = make<PlanePlayer>(_layer.get(), _controller.getPointData(), ammo, _controller.getBursts());
  _controller.schedule([this](double seconds) { _player->update(seconds); });
}
