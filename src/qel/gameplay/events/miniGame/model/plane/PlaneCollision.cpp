/*
 * Finds out on each scheduled update what has collided, and reports it to the controller, which
 * decides on the effects. `beginCheck` starts the updates. Each one rebuilds two quadtrees from
 * the present positions: one for what can touch the player, and one for the player's bullets and
 * the planes they can hit. The player is checked first, then the bullets. The updates end at game
 * over or with `remove`.
 */
#include "qel/gameplay/events/miniGame/model/plane/PlaneCollision.h"

#include "engine/stage/Stage.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneBulletFactory.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneEnemy.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneMember.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneWarConfig.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneWarController.h"

namespace {

// True if the boxes overlap, or share an edge or a corner.
bool areTouching(const PlaneMember& one, const PlaneMember& other) {
  const Rect a = one.getBoundingBox(), b = other.getBoundingBox();
  return a.x <= b.right() && b.x <= a.right() && a.y <= b.top() && b.y <= a.top();
}

template <PlaneMemberType kType>
bool isOfMemberType(const QuadtreeBound& bound) {
  return bound.getOwner()->getType() == kType;
}

std::vector<PlaneMember*> findTouching(const PlaneQuadtree& tree, const PlaneMember& member,
                                       PlaneQuadtree::Filter filter = nullptr) {
  PlaneQuadtree::Prospects prospects;
  std::vector<PlaneMember*> touching;
  // The tree only narrows the search, so each prospect is still tested box against box.
  for (const QuadtreeBound* prospect : tree.retrieve(prospects, member.getBounds().getBox(), filter))
    if (areTouching(member, *prospect->getOwner())) touching.push_back(prospect->getOwner());
  return touching;
}

}  // namespace

void PlaneCollision::beginCheck() {
  const Size window = Stage::getWindowSize();
  _planeTree = _bulletTree = PlaneQuadtree({0, 0, window.width, window.height});
  // Stops an earlier task, so that a second call doesn't leave two of them running.
  remove();
  _update = LuaScheduler::getInstance()->schedule([this](ScheduledTask*, double) { update(); });
}

void PlaneCollision::remove() {
  if (_update) _update->stop();
}

void PlaneCollision::update() {
  if (_owner.getIsGameOver()) return remove();
  // Holds the controller until the update ends, even if a hit makes its other holders let go of
  // it.
  const Ref<PlaneWarController> keep(&_owner);
  if (!_isStopped) {
    rebuild();
    checkPlayer();
    checkPlayerBullets();
  }
  // Also counts updates in which the checks are stopped.
  ++_checkTime;
}

void PlaneCollision::rebuild() {
  // The trees and `_targets` hold plain pointers to members, so they are emptied before the
  // references in `_members` are released.
  _planeTree.clear();
  _bulletTree.clear();
  _targets.clear();
  _members.clear();
  const auto insert = [this](PlaneQuadtree& tree, PlaneMember* member) {
    // This reference lasts until the next rebuild. A member that is removed while hits are applied
    // therefore still exists for the pairs and lists that point to it.
    _members.emplace_back(member);
    // The member may have moved since the last update, and the tree sorts it by these bounds.
    member->refreshBounds();
    tree.insert(&member->getBounds());
  };
  insert(_planeTree, _owner.getPlayer());
  for (const PlaneBulletFactory* factory : _owner.getEnemyFactory().getBulletFactoryList())
    for (const Ref<PlaneBullet>& bullet : factory->getBulletList()) insert(_planeTree, bullet.get());
  for (const Ref<PlaneEnemy>& enemy : _owner.getEnemyFactory().getEnemyList()) {
    insert(_planeTree, enemy.get());
    // Items, and planes that are not in sight, stay in `_planeTree` only: they can touch the
    // player, but bullets pass through them.
    if (!PlaneWarConfig::isPlaneEnemy(enemy->getEnemyType()) || !enemy->isInSight()) continue;
    insert(_bulletTree, enemy.get());
    _targets.push_back(enemy.get());
  }
  for (const Ref<PlaneBullet>& bullet : _owner.getPlayer()->getBullets()) insert(_bulletTree, bullet.get());
}

void PlaneCollision::checkPlayer() {
  // The player is in this tree too and may find itself; the type tests below pass over it.
  const std::vector<PlaneMember*> touching = findTouching(_planeTree, *_owner.getPlayer());
  for (PlaneMember* member : touching) {
    if (member->getType() != PlaneMemberType::kEnemyPlane) continue;
    auto& enemy = static_cast<PlaneEnemy&>(*member);
    if (PlaneWarConfig::isPlaneEnemy(enemy.getEnemyType()))
      _owner.playerHurt(enemy);
    else if (enemy.getEnemyType() == PlaneEnemyType::kBomb)
      _owner.addBomb(enemy);
    else if (enemy.getEnemyType() != PlaneEnemyType::kNone)
      _owner.addItem(enemy);
  }
  // A second pass, so that bullets count after all touched enemies, whatever order the tree
  // returned.
  for (PlaneMember* member : touching)
    if (member->getType() == PlaneMemberType::kEnemyButtle) _owner.enemyBulletHurt(static_cast<PlaneBullet&>(*member));
}

// Finds what the player's bullets hit, and applies the hits. It starts from the bullets or from the targets, whichever
// are fewer, and finds all pairs before any of them is hurt.
void PlaneCollision::checkPlayerBullets() {
  std::vector<PlaneMember*> walked;
  for (const Ref<PlaneBullet>& bullet : _owner.getPlayer()->getBullets()) walked.push_back(bullet.get());
  PlaneQuadtree::Filter filter = isOfMemberType<PlaneMemberType::kEnemyPlane>;
  // With 3 bullets and 5 targets the search starts from the bullets and looks for planes; with 8
  // bullets, or with 5, it starts from the targets and looks for bullets. The filter always names
  // the opposite side, so no member is paired with itself or its own kind.
  if (walked.size() >= _targets.size()) {
    walked = _targets;
    filter = isOfMemberType<PlaneMemberType::kPlayerButtle>;
  }
  std::vector<std::pair<PlaneMember*, PlaneMember*>> pairs;
  for (PlaneMember* member : walked)
    for (PlaneMember* other : findTouching(_bulletTree, *member, filter)) pairs.emplace_back(member, other);
  // A bullet that touches two planes is in two pairs: `bulletHurt` is called for it twice, and
  // `enemyOnceHurt` once for each plane.
  for (const auto& [member, other] : pairs) {
    applyHit(*member);
    applyHit(*other);
  }
}

void PlaneCollision::applyHit(PlaneMember& member) {
  // Either side may come first in a pair, so the type tells them apart. `_bulletTree` holds only
  // the player's bullets and enemies, which makes the cast in the other branch valid.
  if (member.getType() == PlaneMemberType::kPlayerButtle)
    _owner.bulletHurt(static_cast<PlaneBullet&>(member));
  else
    _owner.enemyOnceHurt(static_cast<PlaneEnemy&>(member));
}
