#pragma once

#include "foundation/ErrorTrap.h"

// Sends each trapped error to the bug tracer from now on, and shows it in a message box if the package's settings ask
// for that. Both happen in the next frame, when the code that failed has been left.
void sendErrorsToHost();
