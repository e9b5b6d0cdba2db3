#pragma once

#include <cstdint>

#include "foundation/Callback.h"
#include "foundation/Clock.h"

// A visitor's turns in the line of all who send work to this process. The visitor whose work has taken the least time
// lately is served first. So whoever asks for little waits only for the piece of work under way, however much others
// send.
class Turn {
 public:
  // Puts a piece of work into the line. It runs on the frame thread, never inside this call, and has to keep this
  // object alive. Each piece has a turn of its own, so long work should ask again for its next part.
  void ask(Callback<void()> work);
  // Removes the work that still waits. Call it when the visitor has gone, or others would wait for that work.
  void withdraw();

 private:
  struct Queue;
  static Queue& queue();

  // Returns the milliseconds that the visitor's work has taken lately. What it took counts half as much with each
  // second that passes.
  double getTakenMs(int64_t nowMs) const;
  void noteTaken(int64_t milliseconds);

  // A new visitor starts with some time taken, and so comes after those who ask for little. Otherwise people could
  // connect anew all the time to be served first.
  double _takenMs = 20;
  int64_t _notedAtMs = Clock::awakeMs();
};
