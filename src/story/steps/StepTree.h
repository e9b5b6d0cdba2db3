#pragma once

#include "story/steps/Combinators.h"

namespace story {

// What was read, ready to run. The script outlives it.
Ref<BaseBehaviorNode> buildSteps(const Step& step);
// A step that calls the function, and is over.
Ref<BaseBehaviorNode> callStep(Callback<void(ScriptContext&)> function);

}  // namespace story
