#pragma once

// The three states of everything in the collection: out of reach; to be made, opened or taken; done.
enum class CollectLockType { kLock, kCanUnlock, kUnlock };
