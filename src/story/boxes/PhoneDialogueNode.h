#pragma once

#include "story/boxes/BoxNodes.h"

namespace story {

// A chat on a phone: {`modelId`, `name`} of the partner, and in `content` the messages, one for each tap.
class PhoneDialogueNode : public SpeakingNode {
 public:
  ActionDefinition getActionDefinition(std::string_view verb) const override;
  void speak(const Value& args, Callback<void()> onEnd) override;
  void endSpeak() override;
  // The next chat begins on an empty screen.
  void hide() override;

 private:
  Ref<Node> createRenderNode(const Value& config) override;
  void showNext();
  Ref<Node> makeRow(const Value& message) const;

  Value _args;
  size_t _next = 0;
  float _chatHeight = 0;
  Callback<void()> _onEnd;
};

}  // namespace story
