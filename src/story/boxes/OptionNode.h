#pragma once

#include "story/nodes/StageNode.h"

namespace story {

// Up to four answers to choose from, below a question if `args` has one.
class OptionNode : public StageNode {
 public:
  ActionDefinition getActionDefinition(std::string_view verb) const override;
  // `args` has "content", "name" and "modelId" of the question, and the story's texts. Each option is a text key, which
  // is also its id.
  void ask(const Value& args, const Value& options, Callback<void(const Value& optionId)> onPicked);

 private:
  Ref<Node> createRenderNode(const Value& config) override;
  void showQuestion(const Value& args);
  void pick(const Value& optionId);

  Callback<void(const Value&)> _onPicked;
};

}  // namespace story
