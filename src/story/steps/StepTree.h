#pragma once

#include "story/steps/Combinators.h"

namespace story {

// Makes a step that can run from one that was read. The script must outlive it.
Ref<BaseBehaviorNode> buildSteps(const Step& step);
// Makes a step that calls the function.
Ref<BaseBehaviorNode> callStep(Callback<void(ScriptContext&)> function);

}  // namespace story
