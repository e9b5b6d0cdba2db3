// Written by CMake.
#include "src/story/steps/BaseAction.cpp"
#include "src/story/steps/BaseBehaviorNode.cpp"
#include "src/story/steps/Combinators.cpp"
#include "src/story/steps/InvokeAction.cpp"
#include "src/story/steps/ScriptContext.cpp"
#include "src/story/steps/StepTree.cpp"
