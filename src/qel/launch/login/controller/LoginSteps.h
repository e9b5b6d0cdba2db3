#pragma once

#include <vector>

#include "foundation/Value.h"

class Injector;

// Returns the steps that follow the answer with the player's data, once the features are loaded: the Systems get the
// data, `onSynchronized` runs, pushes are let in, and the Systems start.
std::vector<Callback<void()>> getLoginSteps(
    const Ref<Injector>& injector, const Value& data, Callback<void()> onSynchronized = [] {});
