#pragma once

#include <vector>

#include "story/script/StoryScript.h"
#include "story/steps/BaseBehaviorNode.h"

// Steps that are made of steps.
namespace story {

using Steps = std::vector<Ref<BaseBehaviorNode>>;
using Test = Callback<bool(ScriptContext&)>;

// One after the other; a step that is over at once lets the next begin in the same frame.
Ref<BaseBehaviorNode> sequential(Steps steps);
// All begin in one frame, in their order; it ends with the last.
Ref<BaseBehaviorNode> concurrent(Steps steps);

// An arm without a test always holds.
struct Arm {
  Test cond;
  Ref<BaseBehaviorNode> subnode;
};
// The first arm that holds.
Ref<BaseBehaviorNode> branch(std::vector<Arm> arms);
// Again and again while the test holds, one pass a frame at most.
Ref<BaseBehaviorNode> while_do(Arm loop);

// Builds the stage of the context's story, runs the steps on it, and takes it down after whatever follows has begun.
Ref<BaseBehaviorNode> enterScene(Ref<BaseBehaviorNode> steps);

}  // namespace story
