// Written by CMake.
#include "src/qel/rules/effects/AttrSum.cpp"
#include "src/qel/rules/effects/ConsumeEffectCache.cpp"
#include "src/qel/rules/effects/EffectManager.cpp"
#include "src/qel/rules/effects/Effects.cpp"
#include "src/qel/rules/effects/PlaceTargets.cpp"
