/*
 * Moves bullets between two lists, `_flying` and `_idle`, so that nodes are reused instead of
 * created for each shot. `fire` takes an idle bullet and starts its flight; the flight's end, a
 * hit or a sweep leads to `removeBullet`, which puts it back.
 */
#include "qel/gameplay/events/miniGame/model/plane/PlaneBulletFactory.h"

#include <algorithm>

#include "engine/nodes/Actions.h"
#include "engine/stage/Stage.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneAction.h"

void PlaneBullet::remove() { _factory.removeBullet(this); }

void PlaneBulletFactory::fire(Vec2 from, const Value& path) {
  if (_idle.empty()) {
    // The node joins the layer once and stays there, hidden while idle.
    _idle.push_back(make<PlaneBullet>(*this, _type, _picture));
    _layer->addChild(Ref<Node>(_idle.back()->getNode()), 2);
  }
  PlaneBullet* bullet = _flying.emplace_back(std::move(_idle.back())).get();
  _idle.pop_back();
  Node* node = bullet->getNode();
  node->setPosition(from);
  node->setVisible(true);
  if (const Ref<Action> flight =
          PlaneAction::getCompositePlaneAction(path, {node, _type}, [bullet] { bullet->remove(); }))
    node->runAction(flight);
  else
    bullet->remove();
}

void PlaneBulletFactory::removeBullet(PlaneBullet* bullet) {
  const auto found = std::ranges::find(_flying, bullet, &Ref<PlaneBullet>::get);
  // A bullet that is not flying is ignored, so a repeated call can't put it into `_idle` twice.
  if (found == _flying.end()) return;
  // Otherwise the old flight would go on, and its end would remove the bullet during a later shot.
  bullet->getNode()->stopAllActions();
  bullet->getNode()->setVisible(false);
  _idle.push_back(*found);
  _flying.erase(found);
}

void PlaneBulletFactory::removeAll() {
  while (!_flying.empty()) _flying.back()->remove();
}

void PlaneBulletFactory::removeStrays() {
  const float height = Stage::getWindowSize().height;
  // Runs backwards because `remove` erases the entry, which shifts only the entries after it.
  for (size_t i = _flying.size(); i-- > 0;)
    if (const Rect box = _flying[i]->getBoundingBox(); box.top() < 0 || box.y > height) _flying[i]->remove();
}
