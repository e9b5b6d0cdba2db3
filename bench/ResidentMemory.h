/*
 * Reads from Linux's process status how much physical memory the process holds, in MB.
 */
#pragma once

#include <cstdlib>
#include <fstream>
#include <string>

inline double residentMb() {
  std::ifstream status("/proc/self/status");
  for (std::string line; std::getline(status, line);) {
    /* The field is in kB: of "VmRSS:   204800 kB", atof gets what follows the six characters of
       the tag, skips the blanks and stops at the unit, so the result is 200. */
    if (line.starts_with("VmRSS:")) return std::atof(line.c_str() + 6) / 1024;
  }
  /* Reached if the status can't be opened or has no such field; the 0 then means unknown. */
  return 0;
}
