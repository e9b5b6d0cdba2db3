#pragma once

#include "foundation/Value.h"
#include "story/steps/BaseBehaviorNode.h"

namespace story {

class StageNode;

// A step that does one thing, usually to one node of the scene, its actor. The actor and the arguments are looked up
// when the step starts, so that it sees what earlier steps have done.
class BaseAction : public BaseBehaviorNode {
 public:
  using ActorGetter = Callback<StageNode*(ScriptContext&)>;
  using ArgsGetter = Callback<Value(ScriptContext&)>;

  BaseAction& setActor(StageNode* actor);
  BaseAction& setActor(ActorGetter getter);
  StageNode* getActor();

  BaseAction& setArgs(ArgsGetter getter);
  BaseAction& setArgs(Value args);
  Value getArgs() const;

 protected:
  virtual Outcome start(const Value& /*args*/) { return kDone; }

 private:
  Outcome begin() final { return start(getArgs()); }

  WeakRef<StageNode> _actor;
  ActorGetter _actorGetter;
  ArgsGetter _argsGetter;
};

// An action on one kind of node. It does nothing if its actor is missing or of another kind.
template <class Actor>
class NodeAction : public BaseAction {
 protected:
  virtual Outcome perform(Actor& actor, const Value& args) = 0;
  // Called if the step is aborted. Ends what `perform` has started.
  virtual void cancel(Actor&) {}

 private:
  Outcome start(const Value& args) final {
    const Ref<Actor> actor(dynamic_cast<Actor*>(getActor()));
    return actor ? perform(*actor, args) : kDone;
  }
  void onAbort() final {
    if (auto* actor = dynamic_cast<Actor*>(getActor())) cancel(*actor);
  }
};

// An action that calls a method of its node.
template <class Actor, void (Actor::*kMethod)()>
class CallAction final : public NodeAction<Actor> {
  Outcome perform(Actor& actor, const Value&) override {
    (actor.*kMethod)();
    return kDone;
  }
};

// Makes the action that a verb stands for.
using ActionDefinition = Callback<Ref<BaseAction>()>;

template <class Action>
ActionDefinition(ACTION)() {  // the parentheses keep a macro of the test library away
  return [] { return Ref<BaseAction>(make<Action>()); };
}

}  // namespace story
