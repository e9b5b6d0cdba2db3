#pragma once

#include "story/nodes/StageNode.h"

namespace story {

// Up to four answers to choose from, below the question when it has words of its own.
class OptionNode : public StageNode {
 public:
  ActionDefinition getActionDefinition(std::string_view verb) const override;
  // {`content`, `name`, `modelId`} with their texts; the ids of the options are their text keys.
  void ask(const Value& args, const Value& options, Callback<void(const Value& optionId)> onPicked);

 private:
  Ref<Node> createRenderNode(const Value& config) override;
  void showQuestion(const Value& args);
  void pick(const Value& optionId);

  Callback<void(const Value&)> _onPicked;
};

}  // namespace story
