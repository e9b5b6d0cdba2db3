/*
 * Keeps the items as raw bytes inside the object, so unused places hold no `T`, and `T` needs no
 * default constructor. Only the first `_size` places hold items, and callers have to stay within
 * them when they use an index.
 */
#pragma once

#include <cstring>
#include <initializer_list>
#include <new>
#include <stdexcept>
#include <type_traits>

// A list of at most N plain values, stored inside the object. `push_back` throws when the list is full.
template <class T, int N>
class FixedList {
  // Needed because the list copies and shifts items as bytes, and drops them without calling a
  // destructor.
  static_assert(std::is_trivially_copyable_v<T> && std::is_trivially_destructible_v<T>);

 public:
  FixedList() = default;
  FixedList(std::initializer_list<T> items) {
    for (const T& item : items) push_back(item);
  }
  FixedList(const FixedList& other) { copy(other); }
  FixedList& operator=(const FixedList& other) {
    // `memcpy` mustn't copy memory onto itself.
    if (this != &other) copy(other);
    return *this;
  }

  T* begin() { return std::launder(reinterpret_cast<T*>(_storage)); }
  T* end() { return begin() + _size; }
  const T* begin() const { return std::launder(reinterpret_cast<const T*>(_storage)); }
  const T* end() const { return begin() + _size; }
  int size() const { return _size; }
  bool empty() const { return _size == 0; }
  T& operator[](int i) { return begin()[i]; }
  const T& operator[](int i) const { return begin()[i]; }

  T& push_back(const T& item) {
    if (_size == N) throw std::length_error("too many items for a list of fixed length");
    return *new (_storage + sizeof(T) * _size++) T(item);
  }
  void pop_back() { --_size; }
  // Keeps the order: with 4 items, `erase(1)` moves the last 2 down by one place. The index must
  // be from 0 to below the size.
  void erase(int index) {
    std::memmove(static_cast<void*>(begin() + index), begin() + index + 1, sizeof(T) * (_size - index - 1));
    --_size;
  }
  void clear() { _size = 0; }

 private:
  void copy(const FixedList& other) {
    _size = other._size;
    std::memcpy(_storage, other._storage, sizeof(T) * _size);
  }

  int _size = 0;
  alignas(T) unsigned char _storage[sizeof(T) * N];
};
