#pragma once

#include <span>
#include <vector>

#include "engine/nodes/Node.h"
#include "story/steps/BaseAction.h"
#include "vosk/Injectable.h"

namespace story {

// Base of all things on a story's stage. A node makes what draws it from its config, and knows an action for each of
// its verbs.
class StageNode : public Injectable {
 public:
  // Called once, after the node was made.
  void initialize(const Value& config);
  const std::string& getId() const { return _id; }
  const Value& getConfig() const { return _config; }
  // Returns null if the node can't be seen, such as a sound.
  Node* getRenderNode() const { return _renderNode.get(); }

  // Returns the action for a verb, or an empty one if the node doesn't know the verb. A class looks among its own verbs
  // first, then asks its base.
  virtual ActionDefinition getActionDefinition(std::string_view verb) const;

  // Changes what the verb `updateNode` can change: "visible", "opacity", "zorder" and "forward".
  virtual void setVolatileProps(const Value& config);
  // Moves the node to the place that its config gives.
  virtual void refreshLayout();
  void attachTo(Node& parent);
  // Returns a place from a script as a point in the parent: "refpt" are shares of the parent's size, "x" and "y" are
  // added in points.
  Vec2 toPoint(const Value& position) const;

  virtual void hide();
  // Sets the opacity of the node and all below it, from 0 to 1.
  void setOpacity(float share);
  // The changes from here to `rock` each replace one of their own kind that still runs. If `seconds` is 0, the change
  // is made at once.
  void fadeTo(float seconds, float share);
  void moveTo(float seconds, Vec2 point);
  // Moves to a place from a script. If the window's shape changes, the node keeps its shares of the parent's size.
  void moveToPlace(float seconds, const Value& position);
  // Returns where the node stands, or where its move will end.
  Vec2 getDestination() const { return _destination; }
  void scaleTo(float seconds, float scale);
  // Turns the node about its upright axis. Half a turn mirrors it.
  void rotateBy(float seconds, float degrees);
  // Shakes the node. Returns how many seconds that takes.
  float rock(float frequency, float strength);
  // Stops all running changes of the node, which stays as it is at this moment.
  void holdStill();
  // Calls back by the stage's clock, unless the node has left the stage by then.
  Ref<Action> callAfter(float seconds, Callback<void()> callback);

 protected:
  struct Verb {
    std::string_view name;
    ActionDefinition (*define)();
  };
  static ActionDefinition findVerb(std::span<const Verb> verbs, std::string_view name);

  virtual Ref<Node> createRenderNode(const Value& config) = 0;
  // 1 shows the node as it was drawn, -1 mirrored.
  virtual void setForward(float forward);
  // Returns the node that holds the render node and has its drawing order. Shakes move the holder, so they don't
  // disturb moves.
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

// `toVec2` reads {"x", "y"}, and `toSize` reads {"width", "height"}.
Vec2 toVec2(const Value& pair, Vec2 otherwise = {});
Size toSize(const Value& size);
float toFloat(const Value& number, float otherwise = 0);
// Returns black if the text is no colour.
Color toColor(const Value& text);

}  // namespace story
