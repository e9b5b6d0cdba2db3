#pragma once

#include "foundation/Value.h"

class WebCall;

namespace VersionNotes {

// Called when an account logs in. Tells the game which version of battles this server fights, and writes to the log if
// the game has another one.
void exchange(const WebCall& call, Value& answer);

}  // namespace VersionNotes
