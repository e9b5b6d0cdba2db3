#include "qel/battle/view/behavior/BehaviorNodes.h"

#include "qel/battle/view/behavior/BehaviorNodeFactory.h"

namespace {

BehaviorResult toResult(bool isGood) { return isGood ? BehaviorResult::Success : BehaviorResult::Failure; }
BehaviorResult otherThan(BehaviorResult result) { return toResult(result != BehaviorResult::Success); }

}  // namespace

Ref<BaseBehaviorNode> BehaviorChildren::next() {
  while (_next < _configurations.size())
    if (Ref<BaseBehaviorNode> node = _factory.createAction(_configurations[_next++])) return node;
  return nullptr;
}

std::optional<BehaviorResult> SerialBehavior::start() {
  _children.restart();
  return goOn();
}

std::optional<BehaviorResult> SerialBehavior::goOn() {
  while ((_running = _children.next())) {
    _childResult.reset();
    _isStepping = true;
    _running->run(getContext(),
                  [self = Ref<SerialBehavior>(this)](BehaviorResult result) { self->onChildFinished(result); });
    _isStepping = false;
    if (!isRunning() || !_childResult) return {};
    if (*_childResult == _ending) return _ending;
  }
  return otherThan(_ending);
}

// If a child ends at once, the loop in `goOn` takes up its result. So a long list needs no deep stack.
void SerialBehavior::onChildFinished(BehaviorResult result) {
  _childResult = result;
  if (_isStepping || !isRunning()) return;
  if (result == _ending) return finish(result);
  if (std::optional<BehaviorResult> end = goOn()) finish(*end);
}

void SerialBehavior::stop() {
  if (Ref<BaseBehaviorNode> running = std::exchange(_running, nullptr)) running->abort();
}

std::optional<BehaviorResult> ParallelBehavior::start() {
  _children.restart();
  _running.clear();
  _isDecided = false;
  while (Ref<BaseBehaviorNode> child = _children.next()) _running.push_back(child);
  _open = _running.size();
  _isStarting = true;
  for (const Ref<BaseBehaviorNode>& child : std::vector(_running))
    child->run(getContext(), [self = Ref<ParallelBehavior>(this)](BehaviorResult result) {
      --self->_open;
      if (result == self->_deciding) self->_isDecided = true;
      if (!self->_isStarting)
        if (std::optional<BehaviorResult> end = self->getResult()) self->finish(*end);
    });
  _isStarting = false;
  return getResult();
}

std::optional<BehaviorResult> ParallelBehavior::getResult() const {
  if (_open > 0) return {};
  return _isDecided ? _deciding : otherThan(_deciding);
}

void ParallelBehavior::stop() {
  for (const Ref<BaseBehaviorNode>& child : std::exchange(_running, {})) child->abort();
}

std::optional<BehaviorResult> DecorateBehaviorNode::start() {
  if (!_child) return BehaviorResult::Success;
  _child->run(getContext(),
              [self = Ref<DecorateBehaviorNode>(this)](BehaviorResult result) { self->onChildFinished(result); });
  return {};
}

void DecorateBehaviorNode::stop() {
  if (_child) _child->abort();
}

std::optional<BehaviorResult> RepeatNode::start() {
  if (!_condition.asFunction()({}).isOn()) return BehaviorResult::Success;
  if (_child) return DecorateBehaviorNode::start();
  onChildFinished(BehaviorResult::Success);
  return {};
}

void RepeatNode::onChildFinished(BehaviorResult) {
  _next = delayCallByTime(0, [self = Ref<RepeatNode>(this)] {
    if (!self->isRunning()) return;
    if (std::optional<BehaviorResult> end = self->start()) self->finish(*end);
  });
}

void RepeatNode::stop() {
  cancelDelayCall(_next);
  DecorateBehaviorNode::stop();
}

std::optional<BehaviorResult> DelayBehaviorNode::start() {
  _waiting = delayCallByTime(_delayMs, [self = Ref<DelayBehaviorNode>(this)] {
    if (!self->isRunning()) return;
    if (std::optional<BehaviorResult> end = self->DecorateBehaviorNode::start()) self->finish(*end);
  });
  return {};
}

void DelayBehaviorNode::stop() {
  cancelDelayCall(_waiting);
  DecorateBehaviorNode::stop();
}

std::optional<BehaviorResult> ConditionalBehaviorNode::start() {
  if (!_condition.asFunction()({}).isOn()) return _otherwise;
  return DecorateBehaviorNode::start();
}

void ConvertResultNode::onChildFinished(BehaviorResult result) {
  finish(toResult(_converter.asFunction()(result == BehaviorResult::Success).isOn()));
}
