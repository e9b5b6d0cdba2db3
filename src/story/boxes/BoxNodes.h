#pragma once

#include "engine/nodes/Actions.h"
#include "story/boxes/BattleDialogueWidget.h"
#include "story/boxes/SimpleDialogueWidget.h"
#include "story/nodes/StageNode.h"

namespace story {

// Base of the nodes that speak lines. They are hidden until they speak.
class SpeakingNode : public StageNode {
 public:
  ActionDefinition getActionDefinition(std::string_view verb) const override;
  // `args` includes the texts that `ScriptContext::withTexts` adds.
  virtual void speak(const Value& args, Callback<void()> onEnd) = 0;
  // Ends the open line, as if it had been read.
  virtual void endSpeak() = 0;
  // Also ends the open line, since nobody could tap it any more.
  void hide() override;
};

// The verb `speak` on any of these nodes. It also plays the voice "audio", and ends by itself after "duration" seconds.
class SpeakAction : public NodeAction<SpeakingNode> {
 protected:
  Outcome perform(SpeakingNode& box, const Value& args) override;
  // Hides another box that would stand in the same place, such as "simpleDialogue" when "dialogue" speaks.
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
  // Hides the boxes, and calls back when they have closed.
  void close(Callback<void()> onEnd) { _widget->runHideAnim(std::move(onEnd)); }

 private:
  Ref<Node> createRenderNode(const Value& config) override;

  BattleDialogueWidget* _widget = nullptr;
  std::string _leftModelId, _rightModelId;
};

}  // namespace story
