#pragma once

#include "engine/nodes/Actions.h"
#include "story/boxes/BattleDialogueWidget.h"
#include "story/boxes/SimpleDialogueWidget.h"
#include "story/nodes/StageNode.h"

namespace story {

// A node that speaks lines, hidden until it does.
class SpeakingNode : public StageNode {
 public:
  ActionDefinition getActionDefinition(std::string_view verb) const override;
  // The arguments come with their texts.
  virtual void speak(const Value& args, Callback<void()> onEnd) = 0;
  // Ends the line that is open, as if it had been read.
  virtual void endSpeak() = 0;
  // Nobody could tap an open line to its end any more, so it ends.
  void hide() override;
};

// `speak` on any of them. It also plays the voice `audio`, and ends by itself after `duration`.
class SpeakAction : public NodeAction<SpeakingNode> {
 protected:
  Outcome perform(SpeakingNode& box, const Value& args) override;
  // The band and the simple box stand in one place; the one that speaks puts the other out of sight.
  void cover(std::string_view otherBox);

 private:
  void cancel(SpeakingNode& box) override { box.endSpeak(); }
  void onEnd() override;

  Ref<Action> _timer;
  bool _hasVoice = false;
};

class SimpleDialogueNode : public SpeakingNode {
 public:
  ActionDefinition getActionDefinition(std::string_view verb) const override;
  void speak(const Value& args, Callback<void()> onEnd) override;
  void endSpeak() override { _widget->endSpeak(); }

 private:
  Ref<Node> createRenderNode(const Value& config) override;

  SimpleDialogueWidget* _widget = nullptr;
};

class BattleDialogueNode : public SpeakingNode {
 public:
  ActionDefinition getActionDefinition(std::string_view verb) const override;
  void speak(const Value& args, Callback<void()> onEnd) override;
  void endSpeak() override { _widget->endSpeak(); }
  // Calls back when the boxes have closed.
  void close(Callback<void()> onEnd) { _widget->runHideAnim(std::move(onEnd)); }

 private:
  Ref<Node> createRenderNode(const Value& config) override;

  BattleDialogueWidget* _widget = nullptr;
  std::string _leftModelId, _rightModelId;
};

}  // namespace story
