#include "qel/battle/view/behavior/BehaviorNode.h"

void BaseBehaviorNode::run(BehaviorActor* context, Finished finished) {
  Ref<BaseBehaviorNode> keep(this);
  _context = context;
  _finished = std::move(finished);
  _isRunning = true;
  if (std::optional<BehaviorResult> result = start()) finish(*result);
}

void BaseBehaviorNode::abort() {
  if (!_isRunning) return;
  Ref<BaseBehaviorNode> keep(this);
  _isRunning = false;
  _finished = {};
  stop();
}

void BaseBehaviorNode::finish(BehaviorResult result) {
  if (!_isRunning) return;
  _isRunning = false;
  std::exchange(_finished, {})(result);
}
