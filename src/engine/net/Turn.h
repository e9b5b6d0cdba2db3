#pragma once

#include <cstdint>

#include "foundation/Callback.h"

// One of many who send work over the network, each his own. Whoever has taken the least time lately comes first, so
// nobody waits for longer than the work that is under way, however much the others have sent.
class Turn {
 public:
  // The work runs on the frame thread, never inside this call, and keeps the turn alive. To go on, it asks again.
  void ask(Callback<void()> work);

 private:
  struct Queue;
  static Queue& queue();

  int64_t _taken = 0;
};
