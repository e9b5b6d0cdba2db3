/*
 * Draws a battle figure and walks it across the stage. The move actions work out a target and hand
 * it to the node, which runs three things side by side: the base's `moveTo`, a looped animation,
 * and a timer for the arrival. `_arrival` and `_onReached` belong to the latest move, and are
 * replaced together when a new one starts.
 */
#include "story/nodes/RoleNode.h"

#include <cmath>

#include "engine/nodes/Actions.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/base/config/ConfigReader.h"

namespace story {
namespace {

class RoleMove : public NodeAction<RoleNode> {
  virtual Vec2 getTarget(RoleNode& role, const Value& args) const = 0;

  Outcome perform(RoleNode& role, const Value& args) final {
    if (!role.getRenderNode()) return kDone;
    // "duration" wins if a step gives both.
    if (args.has("speed") && !args.has("duration"))
      role.moveWithSpeed(getTarget(role, args), toFloat(args["speed"]), args["name"].text(), whenDone());
    else
      role.moveWithDuration(getTarget(role, args), toFloat(args["duration"]), args["name"].text(), whenDone());
    return kLater;
  }
  void cancel(RoleNode& role) final { role.holdStill(); }
};

class RoleMoveTo : public RoleMove {
  Vec2 getTarget(RoleNode& role, const Value& args) const override { return role.toPoint(args["position"]); }
};

class RoleMoveBy : public RoleMove {
  Vec2 getTarget(RoleNode& role, const Value& args) const override {
    // `perform` has already made sure that there is a render node. The way counts from where the
    // figure is now, even in the middle of another move.
    return role.getRenderNode()->getPosition() + toVec2(args["deltaPosition"]);
  }
};

}  // namespace

Ref<Node> RoleNode::createRenderNode(const Value& config) {
  const Value& model = ConfigReader::getRecordById("BattleModel", config["modelId"].text());
  if (!model) return nullptr;
  _skeleton = RoleFactory::createSkeleton(config["modelId"].text());
  _skeleton->setName("spine_node");
  _skeleton->setScale(kSpineAnimScale);
  stand();

  auto role = make<Node>();
  role->setContentSize({toFloat(model["Width"]) * kSpineAnimScale, toFloat(model["Height"]) * kSpineAnimScale});
  role->setAnchorPoint({0.5f, 0});
  // The extra layer takes the mirroring of `setForward`, so the base can scale `role` without
  // undoing it. It must exist before `initialize` applies "forward".
  _model = make<Node>();
  _model->setName("model_node");
  _model->setPosition(role->getWidth() / 2, 0);
  _model->addChild(_skeleton);
  role->addChild(_model);
  return role;
}

ActionDefinition RoleNode::getActionDefinition(std::string_view verb) const {
  static constexpr Verb kVerbs[] = {{"roleMoveBy", ACTION<RoleMoveBy>}, {"roleMoveTo", ACTION<RoleMoveTo>}};
  const ActionDefinition own = findVerb(kVerbs, verb);
  return own ? own : SpineNode::getActionDefinition(verb);
}

void RoleNode::moveWithDuration(Vec2 target, float seconds, std::string_view spineAnim, Callback<void()> onReached) {
  const Vec2 from = getRenderNode()->getPosition();
  if (from == target) return onReached();
  // A move straight up or down faces right.
  setForward(target.x < from.x ? -1 : 1);
  if (_arrival) getHolder()->stopAction(_arrival.get());
  moveTo(seconds, target);
  _arrival = callAfter(seconds, [this] {
    _arrival = nullptr;
    stand();
    // Empties `_onReached` before the call, since the callback may start a new move that fills it
    // again.
    std::exchange(_onReached, {})();
  });
  const Callback<void()> endOfReplaced = std::exchange(_onReached, std::move(onReached));
  play(spineAnim.empty() ? "run" : spineAnim, true, {}, {});
  // Comes last, when the new move is fully set up, because this callback may itself start another
  // move.
  endOfReplaced();
}

void RoleNode::moveWithSpeed(Vec2 target, float speed, std::string_view spineAnim, Callback<void()> onReached) {
  const Vec2 way = target - getRenderNode()->getPosition();
  // The slower axis sets the time: a way of 300 across and 100 up at speed 100 takes 3 seconds,
  // not the 3.16 of the straight line.
  moveWithDuration(target, std::max(std::abs(way.x / speed), std::abs(way.y / speed)), spineAnim, std::move(onReached));
}

}  // namespace story
