#pragma once

#include <span>
#include <vector>

#include "engine/nodes/Node.h"
#include "story/steps/BaseAction.h"
#include "vosk/Injectable.h"

namespace story {

// A thing on a story's stage. It makes the node that draws it from its config, and binds verbs to actions.
class StageNode : public Injectable {
 public:
  // Once, after it was made.
  void initialize(const Value& config);
  const std::string& getId() const { return _id; }
  const Value& getConfig() const { return _config; }
  // Nothing for what isn't seen.
  Node* getRenderNode() const { return _renderNode.get(); }

  // Empty for a verb that it doesn't know. A class answers its own verbs, then those of its base.
  virtual ActionDefinition getActionDefinition(std::string_view verb) const;

  // What `updateNode` changes: `visible`, `opacity`, `zorder`, `forward`.
  virtual void setVolatileProps(const Value& config);
  // Takes the place that its config gives.
  virtual void refreshLayout();
  void attachTo(Node& parent);
  // Shares of the parent's size plus points, as a point in the parent.
  Vec2 toPoint(const Value& position) const;

  virtual void hide();
  // From 0 to 1, with all below it.
  void setOpacity(float share);
  // Each of these replaces a change of its kind that still runs. With no time it is done at once.
  void fadeTo(float seconds, float share);
  void moveTo(float seconds, Vec2 point);
  // To the place that a script gives, in shares of the parent: it is kept when the window takes another shape.
  void moveToPlace(float seconds, const Value& position);
  // Where it stands, or will at the end of its move.
  Vec2 getDestination() const { return _destination; }
  void scaleTo(float seconds, float scale);
  // About the upright axis: half a turn shows it mirrored.
  void rotateBy(float seconds, float degrees);
  // Gives how long it takes.
  float rock(float frequency, float strength);
  // Ends all of them.
  void holdStill();
  // In the stage's time, for as long as the node is on it.
  Ref<Action> callAfter(float seconds, Callback<void()> callback);

 protected:
  struct Verb {
    std::string_view name;
    ActionDefinition (*define)();
  };
  static ActionDefinition findVerb(std::span<const Verb> verbs, std::string_view name);

  virtual Ref<Node> createRenderNode(const Value& config) = 0;
  // 1 as drawn, -1 mirrored.
  virtual void setForward(float forward);
  // Holds the render node and has its drawing order; shakes move it, so they never disturb a move.
  Node* getHolder() const { return _holder.get(); }
  void onDispose() override;

 private:
  enum ChangeTag { kFade = 1, kScale, kTurn, kRock, kMove = 65537 };
  void change(ChangeTag tag, float seconds, Callback<void(float progress)> apply);
  void applyScale();
  void followParent();

  std::string _id;
  Value _config;
  Ref<Node> _holder = make<Node>(), _renderNode;
  Vec2 _destination, _shares;
  Size _parentSize;
  float _scale = 1, _stretch = 1, _forward = 1, _turnDegrees = 0;
};

// {`x`, `y`} and {`width`, `height`}.
Vec2 toVec2(const Value& pair, Vec2 otherwise = {});
Size toSize(const Value& size);
float toFloat(const Value& number, float otherwise = 0);
// Black when there is none.
Color toColor(const Value& text);

}  // namespace story
