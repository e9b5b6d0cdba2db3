#pragma once

#include "foundation/Value.h"

// Installs patches of the game's data. This program is updated as a whole, and runs no code that it
// downloaded: a patch is refused with a log line, and `done` is never called, as for one that fails its check.
class GameUpdater : public Object {
 public:
  void excutePatchCmd(const Value& payload, Callback<void()> done);
};
