#pragma once

#include "engine/nodes/Actions.h"
#include "story/nodes/SpineNode.h"

namespace story {

inline constexpr float kSpineAnimScale = 0.7f;

// The battle figure of a model. It plays "stand" at first, after each move, and after an animation that `play` doesn't
// loop.
class RoleNode : public SpineNode {
 public:
  ActionDefinition getActionDefinition(std::string_view verb) const override;

  // 1 faces right, -1 left. Nodes below this one aren't mirrored with the figure.
  void setForward(float forward) override { _model->setScale(forward, 1); }
  float getForward() const { return _model->getScaleX(); }

  // Turns towards the target and goes there, playing `spineAnim`, or "run" if that is "". Calls `onReached` on arrival,
  // or when a newer move replaces this one.
  void moveWithDuration(Vec2 target, float seconds, std::string_view spineAnim, Callback<void()> onReached);
  void moveWithSpeed(Vec2 target, float speed, std::string_view spineAnim, Callback<void()> onReached);

 private:
  Ref<Node> createRenderNode(const Value& config) override;
  void onPlayedOnce() override { stand(); }
  void stand() { _skeleton->play("stand", true); }

  Ref<Node> _model;
  Ref<Action> _arrival;
  Callback<void()> _onReached;
};

}  // namespace story
