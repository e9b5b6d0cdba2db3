#pragma once

#include <string_view>
#include <vector>

#include "engine/nodes/Node.h"
#include "foundation/Value.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneMember.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneWarConfig.h"

class PlaneBulletFactory;

class PlaneBullet : public PlaneMember {
 public:
  PlaneBullet(PlaneBulletFactory& factory, PlaneMemberType type, std::string_view picture)
      : PlaneMember(type, picture), _factory(factory) {}

  // Ends the bullet's flight. Further calls do nothing until the bullet is fired again.
  void remove();

 private:
  PlaneBulletFactory& _factory;
};

// The bullets of one side. A bullet that is gone is hidden, and used again for a later shot.
class PlaneBulletFactory {
 public:
  using Bullets = std::vector<Ref<PlaneBullet>>;

  explicit PlaneBulletFactory(Node* layer)
      : PlaneBulletFactory(layer, PlaneMemberType::kEnemyButtle, "asset/ui/miniplane/shot_red.svg") {}

  void fire(Vec2 from, const Value& path);
  const Bullets& getBulletList() const { return _flying; }
  void removeBullet(PlaneBullet* bullet);
  void removeAll();
  // Removes the bullets that have left the window at its top or bottom.
  void removeStrays();

 protected:
  PlaneBulletFactory(Node* layer, PlaneMemberType type, const char* picture)
      : _layer(layer), _type(type), _picture(picture) {}

 private:
  Ref<Node> _layer;
  PlaneMemberType _type;
  const char* _picture;
  Bullets _flying, _idle;
};

class PlayerBulletFactory : public PlaneBulletFactory {
 public:
  explicit PlayerBulletFactory(Node* layer)
      : PlaneBulletFactory(layer, PlaneMemberType::kPlayerButtle, "asset/ui/miniplane/shot_blue.svg") {}
};
