#pragma once

#include <memory>
#include <vector>

// Objects that come and go all the time, kept for the next use. Addresses are stable. An object comes
// back as it was left; whoever takes one sets it up.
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
