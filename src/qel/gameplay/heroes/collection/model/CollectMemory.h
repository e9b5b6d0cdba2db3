#pragma once

#include "foundation/Value.h"
#include "qel/rules/collection/CollectLockType.h"

// A photograph of the main story, with the scenes that it recalls.
class CollectMemory {
 public:
  explicit CollectMemory(Value config) : _config(std::move(config)) {}
  void setStatus(CollectLockType status) { _status = status; }

  // The record of "CollectMemory".
  const Value& getConfig() const { return _config; }
  // `kCanUnlock` once the player has passed the photograph's point on the map, `kUnlock` once the photograph is
  // unveiled.
  CollectLockType getStatus() const { return _status; }

 private:
  Value _config;
  CollectLockType _status = CollectLockType::kLock;
};
