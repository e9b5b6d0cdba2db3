#pragma once

#include "foundation/Value.h"

// Would install patches of the game's data. This program is updated as a whole and runs no downloaded code, so it
// refuses every patch with a log line, and never calls `done`.
class GameUpdater : public Object {
 public:
  void excutePatchCmd(const Value& payload, Callback<void()> done);
};
