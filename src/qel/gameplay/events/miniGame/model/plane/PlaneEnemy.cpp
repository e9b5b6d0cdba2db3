/*
 * Flies one enemy along its path, lets it shoot, and takes it out of the run once it is destroyed
 * or has arrived. `hurt` and the end of a flight both go through `remove`, which works once and
 * takes the enemy off the factory's list. The boss, marked by `IsEnd`, has a health bar, and sways
 * on arrival instead of leaving.
 */
#include "qel/gameplay/events/miniGame/model/plane/PlaneEnemy.h"

#include <utility>

#include "engine/nodes/Actions.h"
#include "engine/nodes/Node.h"
#include "engine/stage/Stage.h"
#include "engine/widgets/Layouts.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneAction.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneEnemyFactory.h"
#include "qel/utils/qelAudio.h"

// The first shot waits half an interval: 1500 ms gives 0.75 s, and 1.5 s from then on.
PlaneEnemy::PlaneEnemy(PlaneEnemyFactory& factory, const Value& config)
    : PlaneMember(PlaneMemberType::kEnemyPlane, config["Picture"].text()),
      _factory(factory),
      _config(config),
      _enemyType(PlaneWarConfig::toEnemyType(config["Type"].text())),
      _hp(config["Hp"].asInt32()),
      _untilShot(config["Ammo"]["interval"].asNumber() / 2000) {
  // Bombs and pick-ups get a large box, so that they are easy to touch.
  if (!PlaneWarConfig::isPlaneEnemy(_enemyType)) setBox({64, 64});
  if (!isGameOverEnemy()) return;
  const Ref<Node> health = Layouts::load("asset/ui/miniplane/boss_health");
  health->setPosition(_node->getWidth() / 2, (_node->getHeight() + _picture->getHeight()) / 2 + 8);
  _node->addChild(health);
  _healthBar = Ref<Bar>(health->child<Bar>("bar"));
}

void PlaneEnemy::fly(Vec2 from, const Value& path) {
  // The node is placed by its rear edge, so the picture's width is added to start the plane beyond
  // `from`.
  _node->setPosition(from + Vec2{_picture->getWidth(), 0});
  const Callback<void()> arrive = isGameOverEnemy() ? Callback<void()>::of(this, &PlaneEnemy::sway)
                                                    : Callback<void()>::of(this, &PlaneEnemy::remove);
  if (const Ref<Action> flight = PlaneAction::getCompositePlaneAction(path, {_node.get(), _type}, arrive))
    _node->runAction(flight);
  else
    arrive();
}

void PlaneEnemy::sway() {
  const float reach = Stage::getWindowSize().height * 0.26f;
  // Up 0.26, down 0.52 and up 0.26 of the window's height cancel out, so the boss doesn't drift as
  // the moves repeat.
  _node->runAction(act::repeatForever(act::sequence({act::easeSineOut(act::moveBy(1.5f, {0, reach})),
                                                     act::easeSineInOut(act::moveBy(3, {0, -2 * reach})),
                                                     act::easeSineIn(act::moveBy(1.5f, {0, reach}))})));
}

bool PlaneEnemy::isInSight() const { return getBoundingBox().x < Stage::getWindowSize().width; }

void PlaneEnemy::update(double seconds) {
  const Value& ammo = _config["Ammo"];
  // The countdown comes last in the test, so it stands still until the enemy is in sight.
  if (!ammo || !isInSight() || (_untilShot -= seconds) > 0) return;
  // Adding to what is left keeps the rhythm: with an interval of 1000 ms, a shot 0.02 s late makes
  // the next wait 0.98 s.
  _untilShot += ammo["interval"].asNumber() / 1000;
  shoot();
}

void PlaneEnemy::shoot() {
  const Vec2 gun{getBoundingBox().x, getMiddle().y};
  for (const Value& rise : _config["Ammo"]["fan"].items()) {
    const Value target = Value::list({0, gun.y / Stage::getWindowSize().height + rise.asNumber()});
    const Value move = Value::map({{"type", PlaneActionType::kMove},
                                   {"factor", Value::map({{"time", _config["Ammo"]["time"]}, {"point1", target}})}});
    _factory.getBulletFactory().fire(gun, Value::list().add(Value::list().add(move)));
  }
}

void PlaneEnemy::hurt(const Callback<void(int64_t)>& onDestroyed, Callback<void()> onBurstEnd) {
  if (_isGone) return;
  if (--_hp > 0) return showHit();
  // `remove` may drop the last other reference, yet the enemy is still needed for its score and
  // its end effect.
  const Ref<PlaneEnemy> keep(this);
  remove();
  const int64_t points = _config["Score"].asInt();
  _factory.showEnd(*this, points, std::move(onBurstEnd));
  onDestroyed(points);
}

void PlaneEnemy::showHit() {
  qelAudio::play("Se_Arcade_Hit");
  _factory.showSpark({getBoundingBox().x, getMiddle().y});
  if (_healthBar) _healthBar->setPercent(100.f * static_cast<float>(_hp) / static_cast<float>(_config["Hp"].asInt()));
}

void PlaneEnemy::remove() {
  if (std::exchange(_isGone, true)) return;
  _node->removeFromParent();
  _factory.dropEnemy(this);
}
