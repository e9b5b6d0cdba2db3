#pragma once

#include <string>

// Whether a stage, map or point is open, and if not, what the player is told.
struct StageLock {
  bool isUnlocked = true;
  std::string tip;

  explicit operator bool() const { return isUnlocked; }
};
