#pragma once

#include "story/nodes/StageNode.h"

namespace story {

class SkipButtonNode : public StageNode {
 public:
  void refreshLayout() override;
  Callback<void()> onSkip;

 private:
  Ref<Node> createRenderNode(const Value& config) override;
};

// A notice at the upper right that announces a phone call. It disappears by itself.
class PhoneTipsNode : public StageNode {
 public:
  ActionDefinition getActionDefinition(std::string_view verb) const override;
  // `args` has "modelId" and "text", and the story's texts.
  void show(const Value& args);
  void hide() override;
  bool isOnShow() const { return getRenderNode()->isVisible(); }

  // Called once when the notice has disappeared.
  Callback<void()> onGone;

 private:
  Ref<Node> createRenderNode(const Value& config) override;
};

// Shows the items of a record in the table "Reward" until the player taps. The player doesn't get them.
class RewardNode : public StageNode {
 public:
  ActionDefinition getActionDefinition(std::string_view verb) const override;
  void show(const Value& rewards, Callback<void()> onEnd);
  void hide() override;

 private:
  Ref<Node> createRenderNode(const Value& config) override;

  Callback<void()> _onEnd;
};

}  // namespace story
