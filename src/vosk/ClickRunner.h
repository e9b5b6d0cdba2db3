#pragma once

#include "foundation/Callback.h"

// Sets the function that runs all click handlers which `ViewPart::mapButtonHandlers` connects. The game plays the
// click's sound there.
void setClickRunner(void (*run)(const Callback<void()>& click));
