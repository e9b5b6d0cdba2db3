#pragma once

#include "foundation/Value.h"
#include "qel/rules/collection/CollectLockType.h"

// A photograph of the main story, with the scenes behind it.
class CollectMemory {
 public:
  explicit CollectMemory(Value config) : _config(std::move(config)) {}
  void setStatus(CollectLockType status) { _status = status; }

  // Its record of "CollectMemory".
  const Value& getConfig() const { return _config; }
  // `kCanUnlock` once its point is passed, `kUnlock` once it is unveiled.
  CollectLockType getStatus() const { return _status; }

 private:
  Value _config;
  CollectLockType _status = CollectLockType::kLock;
};
