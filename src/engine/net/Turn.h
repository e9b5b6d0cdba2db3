#pragma once

#include <cstdint>

#include "foundation/Callback.h"
#include "foundation/Clock.h"

// One of many who send work over the network, each his own. Whoever has taken the least time lately comes first. So
// nobody waits for longer than the work that is under way, however many others send however much, unless he does so
// himself.
class Turn {
 public:
  // The work runs on the frame thread, never inside this call, and keeps the turn alive. To go on, it asks again.
  void ask(Callback<void()> work);
  // Whoever goes takes along what he has asked, or the others would wait behind it.
  void withdraw();

 private:
  struct Queue;
  static Queue& queue();

  // What is left of the time that he has taken: it is forgotten by half each second.
  double getTakenMs(int64_t nowMs) const;
  void noteTaken(int64_t milliseconds);

  // A newcomer comes after those who have asked for little, or one could begin anew all the time.
  double _takenMs = 20;
  int64_t _notedAtMs = Clock::awakeMs();
};
