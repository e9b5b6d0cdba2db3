#pragma once

#include "foundation/Value.h"

class WebCall;

namespace VersionNotes {

// At an account's login: its answer tells the game which battles this server fights, and the log tells the host when
// the game fights others.
void exchange(const WebCall& call, Value& answer);

}  // namespace VersionNotes
