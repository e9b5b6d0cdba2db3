#pragma once

#include "story/boxes/BoxNodes.h"

namespace story {

class PhoneTipsNode;

// A chat on a phone: {`modelId`, `name`} of the partner, and in `content` the messages, one for each tap.
// While a notice of the call is on show the phone rings; a tap takes the call before the notice goes.
class PhoneDialogueNode : public SpeakingNode {
 public:
  ActionDefinition getActionDefinition(std::string_view verb) const override;
  void speak(const Value& args, Callback<void()> onEnd) override;
  void endSpeak() override;
  // The next chat begins on an empty screen.
  void hide() override;
  void setNotice(PhoneTipsNode* notice) { _notice = notice; }

 private:
  Ref<Node> createRenderNode(const Value& config) override;
  bool isRinging() const;
  void onTapped();
  void takeCall();
  void showNext();
  Ref<Node> makeRow(const Value& message) const;

  Value _args;
  size_t _next = 0;
  float _chatHeight = 0;
  WeakRef<PhoneTipsNode> _notice;
  Ref<Action> _untilSeen;
  Callback<void()> _onEnd;
};

}  // namespace story
