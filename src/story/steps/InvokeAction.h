#pragma once

#include <string>

#include "story/steps/BaseAction.h"

namespace story {

// Runs a verb on a node. Both are looked up when the step starts. If one of them is missing, the step does nothing.
class InvokeAction : public BaseAction {
 public:
  // Throws if the name is empty.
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
// Returns a function that finds the node with that id in the scene on show.
BaseAction::ActorGetter getNode(std::string id);

}  // namespace story
