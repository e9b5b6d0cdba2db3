#pragma once

#include "story/boxes/BoxNodes.h"

namespace story {

class PhoneTipsNode;

// A chat on a phone. `speak` gets the partner's "modelId" and "name", and in "content" the messages; each tap shows the
// next one. While a notice of the call is on show, the phone rings. The chat opens when the notice has gone, or at a
// tap.
class PhoneDialogueNode : public SpeakingNode {
 public:
  ActionDefinition getActionDefinition(std::string_view verb) const override;
  void speak(const Value& args, Callback<void()> onEnd) override;
  void endSpeak() override;
  // Also clears the screen for the next chat.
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
