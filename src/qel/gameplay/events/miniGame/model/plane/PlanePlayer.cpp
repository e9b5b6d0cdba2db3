/*
 * Keeps the player's plane in the window, fires its shots and manages the energy that leads to
 * double fire. `gainEnergy` fills the energy and starts the double time, `update` lets that time
 * run out, and `shoot` checks it for each shot. Being hit only hides the plane, so its position
 * can still be read.
 */
#include "qel/gameplay/events/miniGame/model/plane/PlanePlayer.h"

#include <algorithm>

#include "engine/stage/Stage.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneWarConfig.h"
#include "qel/utils/qelAudio.h"

PlanePlayer::PlanePlayer(Node* layer, Ref<MiniPlanePoint> level, Value ammo, Bursts& bursts)
    : PlaneMember(PlaneMemberType::kPlayer, "asset/ui/miniplane/player.svg"),
      _level(std::move(level)),
      _ammo(std::move(ammo)),
      _bursts(bursts),
      _bullets(layer) {
  setBox({44, 24});
  layer->addChild(_node, 3);
  move({200, Stage::getWindowSize().height / 2});
}

void PlanePlayer::move(Vec2 position) {
  constexpr float kMargin = 28;
  const Size window = Stage::getWindowSize();
  _node->setPosition(std::clamp(position.x, kMargin, window.width - kMargin),
                     std::clamp(position.y, kMargin, window.height - kMargin));
}

void PlanePlayer::update(double seconds) {
  _doubleSecondsLeft = std::max(0.0, _doubleSecondsLeft - seconds);
  if ((_untilShot -= seconds) > 0) return;
  // A late shot shortens the next wait, but missed shots aren't saved up: at 200 ms, being 0.05 s
  // late leaves 0.15 s, and being 0.3 s late leaves 0.
  _untilShot = std::max(0.0, _untilShot + _ammo["interval"].asNumber() / 1000);
  shoot();
}

void PlanePlayer::shoot() {
  const Vec2 gun = _node->getPosition() + Vec2{36, 0};
  if (!isFiringDouble()) return _bullets.fire(gun, _ammo["path"]);
  for (const float rise : {-15.f, 15.f}) _bullets.fire(gun + Vec2{0, rise}, _ammo["path"]);
}

void PlanePlayer::hurt(Callback<void()> onBurstEnd) {
  _node->setVisible(false);
  _bursts.show(_node->getPosition(), std::move(onBurstEnd));
}

void PlanePlayer::gainEnergy() {
  // Energy beyond the need is lost: with 4 for each plane and a need of 10, the third plane brings
  // 12, and the count restarts at 0.
  if (isFiringDouble() || (_energy += _level->getEnergy()) < _level->getEnergyNeed()) return;
  _energy = 0;
  _doubleSecondsLeft = _level->getDoubleTime() / 1000.0;
  qelAudio::play("Se_Arcade_Bonus");
}

float PlanePlayer::getEnergyPercent() const {
  if (isFiringDouble()) return static_cast<float>(_doubleSecondsLeft * 100'000 / _level->getDoubleTime());
  return static_cast<float>(100 * _energy / std::max(1, _level->getEnergyNeed()));
}
