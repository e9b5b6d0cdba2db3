#pragma once

#include <memory>
#include <vector>

// Keeps objects that are needed for a short time again and again, instead of freeing them. Their addresses don't
// change. `take` returns an object as it was when it was given back, so the caller has to set its fields.
template <class T>
class Pool {
 public:
  T& take() {
    if (_free.empty()) grow();
    T* object = _free.back();
    _free.pop_back();
    return *object;
  }
  void giveBack(T& object) { _free.push_back(&object); }

 private:
  static constexpr int kChunk = 32;
  void grow() {
    T* chunk = _chunks.emplace_back(std::make_unique<T[]>(kChunk)).get();
    _free.reserve(_chunks.size() * kChunk);
    for (int i = kChunk; i-- > 0;) _free.push_back(&chunk[i]);
  }

  std::vector<std::unique_ptr<T[]>> _chunks;
  std::vector<T*> _free;
};
