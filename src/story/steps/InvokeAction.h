#pragma once

#include <string>

#include "story/steps/BaseAction.h"

namespace story {

// A verb on a node, both looked up when the step starts. When either is missing, the step is over at once.
class InvokeAction : public BaseAction {
 public:
  // Throws "No action name" for an empty one.
  explicit InvokeAction(std::string actionName);

 private:
  Outcome start(const Value& args) override;
  void onAbort() override;
  void onEnd() override { _target = nullptr; }
  Ref<BaseAction> createTargetAction(StageNode& actor, const Value& args) const;

  std::string _actionName;
  Ref<BaseAction> _target;
};

Ref<BaseAction> invoke(std::string action, BaseAction::ActorGetter actor, BaseAction::ArgsGetter args = {});
// Finds the node of that id in the scene on show.
BaseAction::ActorGetter getNode(std::string id);

}  // namespace story
