#pragma once

#include "foundation/Value.h"
#include "story/steps/BaseBehaviorNode.h"

namespace story {

class StageNode;

// A step that does one thing, as a rule to one node of the scene, its actor. Actor and arguments are looked up when
// it starts, so it sees what earlier steps did.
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

// An action on one kind of node; without such an actor it is over at once.
template <class Actor>
class NodeAction : public BaseAction {
 protected:
  virtual Outcome perform(Actor& actor, const Value& args) = 0;
  // Ends what `perform` started.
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

// Calls a method of the node, and is over.
template <class Actor, void (Actor::*kMethod)()>
class CallAction final : public NodeAction<Actor> {
  Outcome perform(Actor& actor, const Value&) override {
    (actor.*kMethod)();
    return kDone;
  }
};

// What a verb is bound to: it makes the action.
using ActionDefinition = Callback<Ref<BaseAction>()>;

template <class Action>
ActionDefinition(ACTION)() {  // the parentheses keep a macro of the test library away
  return [] { return Ref<BaseAction>(make<Action>()); };
}

}  // namespace story
