#pragma once

#include <vector>

#include "foundation/Value.h"

// One state of an agent, the object that a state machine steers. Several machines may share a state. `data` is what
// `changeState` or `revertToPreviousState` was called with.
template <class Agent>
class State : public Object {
 public:
  virtual void enter(Agent&, const Value& /*data*/) {}
  virtual void update(Agent&) {}
  virtual void exit(Agent&, const Value& /*data*/) {}
};

template <class Agent>
class StateMachine {
 public:
  using StateRef = Ref<State<Agent>>;

  explicit StateMachine(Agent& agent) : _agent(agent) {}

  // Sets the current state without calling its `enter`.
  void setInitialState(StateRef state) { _currentState = std::move(state); }
  const StateRef& getCurrentState() const { return _currentState; }
  void changeState(StateRef state, const Value& data = {}) {
    if (StateRef old = _currentState) old->exit(_agent, data);
    _currentState = std::move(state);
    if (StateRef now = _currentState) now->enter(_agent, data);
  }
  void update() {
    if (StateRef now = _currentState) now->update(_agent);
  }

 private:
  Agent& _agent;
  StateRef _currentState;
};

// A state machine that remembers the states it has left, and can go back through them.
template <class Agent>
class StackStateMachine : public StateMachine<Agent> {
 public:
  using StateRef = typename StateMachine<Agent>::StateRef;
  using StateMachine<Agent>::StateMachine;

  void setInitialState(StateRef state) {
    _stateStack.clear();
    StateMachine<Agent>::setInitialState(std::move(state));
  }
  StateRef getPreviousState() const { return _stateStack.empty() ? StateRef() : _stateStack.back(); }
  void changeState(StateRef state, const Value& data = {}) {
    if (this->getCurrentState()) _stateStack.push_back(this->getCurrentState());
    StateMachine<Agent>::changeState(std::move(state), data);
  }
  // Returns false if there is no state to go back to.
  bool revertToPreviousState(const Value& data = {}) {
    if (_stateStack.empty()) return false;
    StateRef previous = std::move(_stateStack.back());
    _stateStack.pop_back();
    StateMachine<Agent>::changeState(std::move(previous), data);
    return true;
  }

 private:
  std::vector<StateRef> _stateStack;
};
