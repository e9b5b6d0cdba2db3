/*
 * Passes a step on to an action that the actor itself defines for a verb. Each start makes a new
 * target with the actor and arguments found then, and this step ends with it.
 */
#include "story/steps/InvokeAction.h"

#include <stdexcept>

#include "story/nodes/StoryScene.h"
#include "story/steps/ScriptContext.h"

namespace story {

InvokeAction::InvokeAction(std::string actionName) : _actionName(std::move(actionName)) {
  if (_actionName.empty()) throw std::invalid_argument("No action name");
}

Outcome InvokeAction::start(const Value& args) {
  StageNode* actor = getActor();
  _target = actor ? createTargetAction(*actor, args) : nullptr;
  if (!_target) return kDone;
  // whenDone reports success whatever the target's result was, and ignores a callback that comes
  // after this run. A target that is over at once ends this step inside the call.
  _target->run(getContext(), [done = whenDone()](BaseBehaviorNode*, BehaviorResult) { done(); });
  return kLater;
}

void InvokeAction::onAbort() {
  if (_target) _target->abort();
}

Ref<BaseAction> InvokeAction::createTargetAction(StageNode& actor, const Value& args) const {
  Ref<BaseAction> action = actor.getActionDefinition(_actionName)();
  if (action) action->setActor(&actor).setArgs(args);
  return action;
}

Ref<BaseAction> invoke(std::string action, BaseAction::ActorGetter actor, BaseAction::ArgsGetter args) {
  auto step = make<InvokeAction>(std::move(action));
  step->setActor(std::move(actor)).setArgs(std::move(args));
  return step;
}

BaseAction::ActorGetter getNode(std::string id) {
  return [id = std::move(id)](ScriptContext& context) {
    return context.getScene() ? context.getScene()->getChildById(id) : nullptr;
  };
}

}  // namespace story
