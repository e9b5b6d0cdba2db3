#pragma once

#include <ctime>

// Returns the processor time of the calling thread, in milliseconds. Frames are measured by it, since work of other
// threads doesn't hold them up.
inline double threadMs() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}
