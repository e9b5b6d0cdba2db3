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

// Announces a call at the upper right, and goes by itself.
class PhoneTipsNode : public StageNode {
 public:
  ActionDefinition getActionDefinition(std::string_view verb) const override;
  // {`modelId`, `text`}, with its texts.
  void show(const Value& args);
  void hide() override;
  bool isOnShow() const { return getRenderNode()->isVisible(); }

  // Called once, when the notice has gone.
  Callback<void()> onGone;

 private:
  Ref<Node> createRenderNode(const Value& config) override;
};

// Shows what a "Reward" record holds, until a tap. It gives nothing.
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
