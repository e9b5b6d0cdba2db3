#pragma once

#include "foundation/ErrorTrap.h"

// From now on a trapped error also reaches the bug tracer, and a message box where the package's
// settings ask for one: in the next frame, since the code that failed is still on its way out.
void sendErrorsToHost();
