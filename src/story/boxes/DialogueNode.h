#pragma once

#include "story/boxes/BoxNodes.h"

namespace story {

class DialogueWidget;

// The box along the lower edge, with the speaker's name on the side that "location" says. A story also adds
// and removes the portraits by actions on this box. Their ids are kept in the variable "portraitIds".
class DialogueNode : public SpeakingNode {
 public:
  ActionDefinition getActionDefinition(std::string_view verb) const override;
  void speak(const Value& args, Callback<void()> onEnd) override;
  void endSpeak() override;

 private:
  Ref<Node> createRenderNode(const Value& config) override;

  DialogueWidget* _widget = nullptr;
};

}  // namespace story
