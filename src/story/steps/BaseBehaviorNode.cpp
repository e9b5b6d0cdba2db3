/*
 * Takes a step through its run: begin, then one end by finish or abort, of which only finish calls
 * back.
 */
#include "story/steps/BaseBehaviorNode.h"

#include "foundation/ErrorTrap.h"

namespace story {

void BaseBehaviorNode::run(ScriptContext& context, OnFinish onFinish) {
  const Ref<BaseBehaviorNode> keep(this);
  _context = &context;
  _onFinish = std::move(onFinish);
  _isRunning = true;
  // If the step ends and is run again inside begin, the old outcome must not finish the new run.
  const int run = ++_runs;
  // If the step throws, it counts as failed, so that the story goes on.
  Outcome outcome = BehaviorResult::Failure;
  trycall([&] { outcome = begin(); });
  if (outcome && run == _runs) finish(*outcome);
}

void BaseBehaviorNode::abort() {
  if (!std::exchange(_isRunning, false)) return;
  const Ref<BaseBehaviorNode> keep(this);
  _onFinish = {};
  onAbort();
  onEnd();
}

void BaseBehaviorNode::finish(BehaviorResult result) {
  if (!std::exchange(_isRunning, false)) return;
  const Ref<BaseBehaviorNode> keep(this);
  onEnd();
  // Emptied before the call, since the callback may run the step again and set a new one.
  std::exchange(_onFinish, {})(this, result);
}

Callback<void()> BaseBehaviorNode::whenDone() {
  return [weak = WeakRef<BaseBehaviorNode>(this), run = _runs] {
    if (weak && weak->_runs == run) weak->finish();
  };
}

}  // namespace story
