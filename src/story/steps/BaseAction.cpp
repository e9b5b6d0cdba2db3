/*
 * Looks up an action's node and arguments from getters as the step starts.
 */
#include "story/steps/BaseAction.h"

#include "story/nodes/StageNode.h"

namespace story {

BaseAction& BaseAction::setActor(StageNode* actor) {
  _actor = actor;
  _actorGetter = {};
  return *this;
}

BaseAction& BaseAction::setActor(ActorGetter getter) {
  _actor = nullptr;
  _actorGetter = std::move(getter);
  return *this;
}

// The getter is asked only while no node is held, so the one it finds stays the actor, also in
// later runs, for as long as it lives.
StageNode* BaseAction::getActor() {
  if (!_actor && _actorGetter) _actor = _actorGetter(getContext());
  return _actor.get();
}

BaseAction& BaseAction::setArgs(ArgsGetter getter) {
  _argsGetter = std::move(getter);
  return *this;
}

BaseAction& BaseAction::setArgs(Value args) {
  return setArgs(ArgsGetter([args = std::move(args)](ScriptContext&) { return args; }));
}

Value BaseAction::getArgs() const {
  Value args = _argsGetter(getContext());
  return args ? args : Value::map();
}

}  // namespace story
