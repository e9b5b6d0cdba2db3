#pragma once

#include <string_view>

#include "engine/nodes/Image.h"
#include "engine/nodes/Node.h"
#include "foundation/Ref.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneQuadtree.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneWarConfig.h"

// Anything that flies in a run. Its node is the box that counts for collisions; the picture in it may be larger.
class PlaneMember : public Object {
 public:
  PlaneMember(PlaneMemberType type, std::string_view picture) : _type(type), _picture(make<Image>(picture)) {
    _node->addChild(_picture);
    // Enemies and bullets are placed by their rear edge, so that they have left the window when their place reaches its
    // border.
    _node->setAnchorPoint({type == PlaneMemberType::kPlayer         ? 0.5f
                           : type == PlaneMemberType::kPlayerButtle ? 0.f
                                                                    : 1.f,
                           0.5f});
    setBox({_picture->getWidth() * 0.8f, _picture->getHeight() * 0.7f});
  }

  PlaneMemberType getType() const { return _type; }
  virtual PlaneEnemyType getEnemyType() const { return PlaneEnemyType::kNone; }
  Node* getNode() const { return _node.get(); }
  Rect getBoundingBox() const { return _node->getBoundingBox(); }
  Vec2 getMiddle() const { return getBoundingBox().middle(); }

  const QuadtreeBound& getBounds() const { return _bounds; }
  void refreshBounds() { _bounds.refreshBounds(getBoundingBox()); }

 protected:
  void setBox(Size size) {
    _node->setContentSize(size);
    _picture->setPosition(size.width / 2, size.height / 2);
  }

  const PlaneMemberType _type;
  const Ref<Node> _node = make<Node>();
  const Ref<Image> _picture;

 private:
  QuadtreeBound _bounds{{}, this};
};
