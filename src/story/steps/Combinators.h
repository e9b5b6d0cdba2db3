#pragma once

#include <vector>

#include "story/script/StoryScript.h"
#include "story/steps/BaseBehaviorNode.h"

// Steps that consist of other steps.
namespace story {

using Steps = std::vector<Ref<BaseBehaviorNode>>;
using Test = Callback<bool(ScriptContext&)>;

// Runs the steps one after another. If a step is finished at once, the next one begins in the same frame.
Ref<BaseBehaviorNode> sequential(Steps steps);
// Starts all steps in one frame, in their order. Finished when all of them are.
Ref<BaseBehaviorNode> concurrent(Steps steps);

// A part of an `if` or a `while`. In an `if`, the part without a test is the `else`.
struct Arm {
  Test cond;
  Ref<BaseBehaviorNode> subnode;
};
// Runs the first arm whose test is true.
Ref<BaseBehaviorNode> branch(std::vector<Arm> arms);
// Repeats the steps while the test is true, at most once a frame.
Ref<BaseBehaviorNode> while_do(Arm loop);

// Builds the stage of the context's story and runs the steps on it. The stage is removed after the next step has begun.
Ref<BaseBehaviorNode> enterScene(Ref<BaseBehaviorNode> steps);

}  // namespace story
