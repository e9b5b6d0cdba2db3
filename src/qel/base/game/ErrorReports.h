#pragma once

#include "foundation/ErrorTrap.h"

// From now on, sends each trapped error to the bug tracer, unless the package's settings switch that off, and shows it
// in a message box if they ask for that. Both happen when the timers run next: by then, the code that failed has been
// left.
void sendErrorsToHost();
