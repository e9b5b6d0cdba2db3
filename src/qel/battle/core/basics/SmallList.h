#pragma once

#include <cstring>
#include <initializer_list>
#include <type_traits>
#include <utility>

// A list of plain values. Up to N of them are stored inside the object, without an allocation.
template <class T, int N>
class SmallList {
  static_assert(std::is_trivially_copyable_v<T> && std::is_trivially_destructible_v<T>);

 public:
  SmallList() = default;
  SmallList(std::initializer_list<T> items) {
    for (const T& item : items) push_back(item);
  }
  SmallList(const SmallList& other) { assign(other); }
  SmallList(SmallList&& other) noexcept { take(other); }
  ~SmallList() { release(); }
  SmallList& operator=(const SmallList& other) {
    if (this != &other) assign(other);
    return *this;
  }
  SmallList& operator=(SmallList&& other) noexcept {
    if (this != &other) {
      release();
      take(other);
    }
    return *this;
  }

  T* begin() { return _items; }
  T* end() { return _items + _size; }
  const T* begin() const { return _items; }
  const T* end() const { return _items + _size; }
  int size() const { return _size; }
  bool empty() const { return _size == 0; }
  T& operator[](int i) { return _items[i]; }
  const T& operator[](int i) const { return _items[i]; }
  T& back() { return _items[_size - 1]; }

  T& push_back(const T& item) {
    if (_size == _capacity)
      grow(item);
    else
      new (_items + _size) T(item);
    return _items[_size++];
  }
  void pop_back() { --_size; }
  void erase(int index) {
    std::memmove(static_cast<void*>(_items + index), _items + index + 1, sizeof(T) * (_size - index - 1));
    --_size;
  }
  void resize(int size) {
    while (_size < size) push_back(T());
    _size = size;
  }
  void clear() { _size = 0; }

 private:
  T* inlineItems() { return reinterpret_cast<T*>(_storage); }
  void release() {
    if (_items != inlineItems()) ::operator delete(_items);
  }
  void reset() {
    _items = inlineItems();
    _capacity = N;
    _size = 0;
  }
  void grow(T item) {
    T* larger = static_cast<T*>(::operator new(sizeof(T) * _capacity * 2));
    std::memcpy(static_cast<void*>(larger), _items, sizeof(T) * _size);
    release();
    _items = larger;
    _capacity *= 2;
    new (_items + _size) T(item);
  }
  void assign(const SmallList& other) {
    _size = 0;
    for (const T& item : other) push_back(item);
  }
  void take(SmallList& other) {
    reset();
    if (other._items == other.inlineItems()) {
      std::memcpy(static_cast<void*>(_items), other._items, sizeof(T) * other._size);
    } else {
      _items = std::exchange(other._items, other.inlineItems());
      _capacity = std::exchange(other._capacity, N);
    }
    _size = std::exchange(other._size, 0);
  }

  T* _items = inlineItems();
  int _size = 0;
  int _capacity = N;
  alignas(T) unsigned char _storage[sizeof(T) * N];
};
