/*
 * Keeps a node's place, scale and opacity, and changes them over time for the verbs of the story.
 * `initialize` makes the render node and puts it into a holder, then `attachTo` hangs the holder
 * into a parent and lays it out. Moves, fades, turns and scales act on the render node, shakes on
 * the holder. Each kind of change has a tag by which a newer one finds and stops the older.
 * Without a render node there is no layout and nothing to change, so callers test for it before
 * they start a change.
 */
#include "story/nodes/StageNode.h"

#include <cmath>
#include <numbers>

#include "engine/files/XmlFile.h"
#include "engine/nodes/Actions.h"
#include "engine/stage/Stage.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "story/boxes/Feelings.h"
#include "story/nodes/StoryScene.h"
#include "story/steps/ScriptContext.h"

namespace story {
namespace {

class UpdateNodeAction : public NodeAction<StageNode> {
  Outcome perform(StageNode& node, const Value& args) override {
    node.setVolatileProps(args);
    // If a bubble with a sign, such as a heart, appears beside a portrait's head in the middle of a line, the face
    // changes at once.
    if (const StoryScene* scene = getContext().getScene(); scene && args.has("visible")) showFeelings(*scene);
    return kDone;
  }
};

// Base of the steps that change a node over time. They last their whole time, even if a later change takes over.
class ChangeAction : public NodeAction<StageNode> {
 protected:
  // Starts the change. Returns how many seconds it takes.
  virtual float change(StageNode& node, const Value& args, float duration) = 0;

 private:
  Outcome perform(StageNode& node, const Value& args) final {
    if (!node.getRenderNode()) return kDone;
    const float seconds = change(node, args, toFloat(args["duration"]));
    // A change without length has already been applied in full, so no timer is needed.
    if (seconds <= 0) return kDone;
    // The timer has no change tag, so a newer change that stops the tween leaves this step's end
    // in place.
    node.callAfter(seconds, whenDone());
    return kLater;
  }
  // Stops every kind of change on the node, also those that other steps started.
  void cancel(StageNode& node) final { node.holdStill(); }
};

// The percentage is the goal if the step gives no "opacity": 100 ends at 1, and 0 ends at 0. A
// given "opacity" wins, even for `fadeOut`.
template <int kPercent>
class FadeToAction : public ChangeAction {
  float change(StageNode& node, const Value& args, float duration) override {
    node.fadeTo(duration, toFloat(args["opacity"], kPercent / 100.f));
    return duration;
  }
};

class MoveToAction : public ChangeAction {
  float change(StageNode& node, const Value& args, float duration) override {
    node.moveToPlace(duration, args["position"]);
    return duration;
  }
};

class MoveByAction : public ChangeAction {
  float change(StageNode& node, const Value& args, float duration) override {
    // Counts from the present position and not from the end of a running move. A node at 100 on
    // its way to 300 that is moved by 50 ends at 150.
    node.moveTo(duration, node.getRenderNode()->getPosition() + toVec2(args["deltaPosition"]));
    return duration;
  }
};

class ScaleToAction : public ChangeAction {
  float change(StageNode& node, const Value& args, float duration) override {
    node.scaleTo(duration, toFloat(args["scale"], 1));
    return duration;
  }
};

class RotateAction : public ChangeAction {
  float change(StageNode& node, const Value& args, float duration) override {
    node.rotateBy(duration, toFloat(args["angle"]));
    return duration;
  }
};

class RockNodeAction : public ChangeAction {
  // Ignores "duration", since `rock` works out its own length.
  float change(StageNode& node, const Value& args, float) override {
    return node.rock(toFloat(args["freq"], 8), toFloat(args["strength"], 1));
  }
};

}  // namespace

// Each coordinate falls back by itself, so a pair with just "x" keeps the other's y.
Vec2 toVec2(const Value& pair, Vec2 otherwise) {
  return {toFloat(pair["x"], otherwise.x), toFloat(pair["y"], otherwise.y)};
}
Size toSize(const Value& size) { return {toFloat(size["width"]), toFloat(size["height"])}; }
float toFloat(const Value& number, float otherwise) { return static_cast<float>(number.asNumber(otherwise)); }
Color toColor(const Value& text) { return parseColor(text.text()).value_or(Color::hex(0)); }

// Can't be part of the constructor, since a virtual call there wouldn't reach the derived
// `createRenderNode`.
void StageNode::initialize(const Value& config) {
  _config = config;
  _id = config["id"].asText();
  _renderNode = createRenderNode(config);
  if (!_renderNode) return;
  _holder->setName(_id);
  _holder->addChild(_renderNode);
  _renderNode->setName(config.has("name") ? config["name"].text() : "node");
  _renderNode->setAnchorPoint(toVec2(config["anchorPoint"], _renderNode->getAnchorPoint()));
  _scale = toFloat(_config["scale"], 1);
  _stretch = toFloat(config["scaleX"], 1) * toFloat(config["rotationX"], 1);
  applyScale();
  // Comes last, because "forward" applies the scale again and needs `_scale` and `_stretch` to be
  // set.
  setVolatileProps(config);
}

ActionDefinition StageNode::findVerb(std::span<const Verb> verbs, std::string_view name) {
  for (const Verb& verb : verbs)
    if (verb.name == name) return verb.define();
  return {};
}

ActionDefinition StageNode::getActionDefinition(std::string_view verb) const {
  static constexpr Verb kVerbs[] = {
      {"fadeIn", ACTION<FadeToAction<100>>}, {"fadeOut", ACTION<FadeToAction<0>>},
      {"fadeTo", ACTION<FadeToAction<100>>}, {"hide", ACTION<CallAction<StageNode, &StageNode::hide>>},
      {"moveBy", ACTION<MoveByAction>},      {"moveTo", ACTION<MoveToAction>},
      {"rock", ACTION<RockNodeAction>},      {"rotate", ACTION<RotateAction>},
      {"scaleTo", ACTION<ScaleToAction>},    {"updateNode", ACTION<UpdateNodeAction>},
  };
  return findVerb(kVerbs, verb);
}

// Touches just the keys that are present, so a step can change one property and leave the rest.
void StageNode::setVolatileProps(const Value& config) {
  if (!_renderNode) return;
  if (config.has("visible")) _renderNode->setVisible(config["visible"].asFlag());
  if (config.has("opacity")) setOpacity(toFloat(config["opacity"]));
  if (config.has("zorder")) _holder->setZOrder(static_cast<int>(config["zorder"].asNumber()));
  if (config.has("forward")) setForward(toFloat(config["forward"]));
}

void StageNode::refreshLayout() {
  if (_renderNode) moveToPlace(0, _config["position"]);
}

void StageNode::attachTo(Node& parent) {
  if (!_renderNode) return;
  // The holder needs its parent before the layout, since `toPoint` reads the parent's size.
  // `_parentSize` is the base from which `followParent` measures the first change.
  parent.addChild(_holder, _holder->getZOrder());
  _parentSize = parent.getContentSize();
  refreshLayout();
  Stage::followShape(*_holder, bind(&StageNode::followParent));
}

void StageNode::followParent() {
  const Node* parent = _holder->getParent();
  if (!parent) return;
  const Size size = parent->getContentSize(), old = std::exchange(_parentSize, size);
  // Shifts the place by the node's share of the growth. If the parent grows from 1000 to 1200 in
  // width and the share is 0.5, the node goes 100 to the right.
  const Vec2 way{(size.width - old.width) * _shares.x, (size.height - old.height) * _shares.y};
  if (way == Vec2{}) return;
  _destination = _destination + way;
  // A running move would go on to its old end, so it is cut short and the node jumps to the new
  // one.
  _holder->stopActionByTag(kMove);
  _renderNode->setPosition(_destination);
}

Vec2 StageNode::toPoint(const Value& position) const {
  const Size parent = _holder->getParent() ? _holder->getParent()->getContentSize() : Size();
  const Vec2 share = toVec2(position["refpt"]);
  // In a parent of 1000 x 600, a "refpt" of 0.5 and 0 with an "x" of -20 gives the point 480, 0.
  return Vec2{share.x * parent.width, share.y * parent.height} + toVec2(position);
}

void StageNode::hide() {
  if (_renderNode) _renderNode->setVisible(false);
}

void StageNode::setForward(float forward) {
  _forward = forward;
  applyScale();
}

void StageNode::setOpacity(float share) {
  // A fade that still runs would overwrite the new value in its next frame.
  _holder->stopActionByTag(kFade);
  _renderNode->setColorTransform({1, 1, 1, share});
}

void StageNode::fadeTo(float seconds, float share) {
  change(kFade, seconds, [this, from = _renderNode->getColorTransform().a, share](float progress) {
    _renderNode->setColorTransform({1, 1, 1, std::lerp(from, share, progress)});
  });
}

void StageNode::moveTo(float seconds, Vec2 point) {
  // Set at once and not on arrival, so that `getDestination` and `followParent` know the end while
  // the node is still moving.
  _destination = point;
  change(kMove, seconds, [this, from = _renderNode->getPosition(), point](float progress) {
    _renderNode->setPosition(std::lerp(from.x, point.x, progress), std::lerp(from.y, point.y, progress));
  });
}

void StageNode::moveToPlace(float seconds, const Value& position) {
  _shares = toVec2(position["refpt"]);
  moveTo(seconds, toPoint(position));
}

void StageNode::scaleTo(float seconds, float scale) {
  // Changes `_scale` and not the render node's scale, so that a turn running at the same time
  // isn't lost.
  change(kScale, seconds, [this, from = _scale, scale](float progress) {
    _scale = std::lerp(from, scale, progress);
    applyScale();
  });
}

void StageNode::rotateBy(float seconds, float degrees) {
  change(kTurn, seconds, [this, from = _turnDegrees, degrees](float progress) {
    // Angles add up over several turns, so two of 180 degrees bring the node back to its first
    // side.
    _turnDegrees = from + degrees * progress;
    applyScale();
  });
}

float StageNode::rock(float frequency, float strength) {
  _holder->stopActionByTag(kRock);
  // The shake that was just stopped may have left the holder off its origin.
  _holder->setPosition({});
  return _holder->runAction(act::sequence({RockAction(frequency, strength), act::place({})})->tagWith(kRock))
      ->getDuration();
}

void StageNode::holdStill() {
  for (ChangeTag tag : {kFade, kScale, kTurn, kRock, kMove}) _holder->stopActionByTag(tag);
  // Undoes the offset of a stopped shake. The render node keeps the position it has reached.
  _holder->setPosition({});
}

// The returned action is the way to call the timer off, as `RoleNode` does when a newer move
// starts.
Ref<Action> StageNode::callAfter(float seconds, Callback<void()> callback) {
  return _holder->runAction(DelayAction(whileAlive(std::move(callback)), seconds));
}

void StageNode::change(ChangeTag tag, float seconds, Callback<void(float)> apply) {
  _holder->stopActionByTag(tag);
  // Progress 1 is the end of the change, so the goal is reached before this returns.
  if (seconds <= 0) return apply(1);
  _holder->runAction(
      act::tween(seconds, whileAlive([apply](Node&, float progress) { apply(progress); }))->tagWith(tag));
}

void StageNode::applyScale() {
  // The cosine narrows the node as it turns: 60 degrees give half the width, 90 none, and 180 give
  // -1, which is the mirrored picture.
  const float turn = std::cos(_turnDegrees * std::numbers::pi_v<float> / 180);
  // The one place that sets the render node's scale, from all the factors together. With a scale
  // of 2 and a forward of -1, x gets -2 and y gets 2.
  _renderNode->setScale(_scale * _stretch * _forward * turn, _scale);
}

void StageNode::onDispose() {
  _holder->removeFromParent();
  Injectable::onDispose();
}

}  // namespace story
