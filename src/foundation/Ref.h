#pragma once

#include <cstddef>
#include <type_traits>
#include <utility>

// Where weak references look for their object; it outlives the object as long as one of them does.
struct WeakAnchor {
  const class Object* object;
  int watchers;
};

// Base of everything that is shared: it counts its references inside itself, starting at 1.
// One thread only.
class Object {
 public:
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;

  void retain() const { ++_refCount; }
  void release() const;
  int getRefCount() const { return _refCount; }

 protected:
  Object() = default;
  virtual ~Object();

  // The last reference went. Runs before any destructor, so virtual calls still reach the subclass.
  virtual void onLastRelease() {}
  // From here on every WeakRef to this object is empty.
  void forgetWatchers() const;

 private:
  template <class T>
  friend class WeakRef;
  WeakAnchor* watch() const;

  mutable int _refCount = 1;
  mutable WeakAnchor* _anchor = nullptr;
};

// A shared reference; empty means "nothing".
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  // Shares an object that somebody else already holds.
  Ref(T* object) : _object(object) { retain(); }
  Ref(const Ref& other) : _object(other._object) { retain(); }
  Ref(Ref&& other) noexcept : _object(other.detach()) {}
  template <class U, class = std::enable_if_t<std::is_convertible_v<U*, T*>>>
  Ref(const Ref<U>& other) : _object(other.get()) {
    retain();
  }
  template <class U, class = std::enable_if_t<std::is_convertible_v<U*, T*>>>
  Ref(Ref<U>&& other) noexcept : _object(other.detach()) {}
  ~Ref() {
    if (_object) _object->release();
  }

  Ref& operator=(Ref other) noexcept {
    T* old = _object;
    _object = other._object;
    other._object = old;
    return *this;
  }

  // Takes over the reference that a new object starts with.
  static Ref adopt(T* object) {
    Ref ref;
    ref._object = object;
    return ref;
  }
  // Gives the reference away uncounted; the caller must adopt or release it.
  T* detach() {
    T* object = _object;
    _object = nullptr;
    return object;
  }

  T* get() const { return _object; }
  T* operator->() const { return _object; }
  T& operator*() const { return *_object; }
  explicit operator bool() const { return _object != nullptr; }
  bool empty() const { return _object == nullptr; }

  friend bool operator==(const Ref& a, const Ref& b) { return a._object == b._object; }
  friend bool operator==(const Ref& a, const T* b) { return a._object == b; }
  friend bool operator==(const Ref& a, std::nullptr_t) { return a._object == nullptr; }

 private:
  void retain() {
    if (_object) _object->retain();
  }

  T* _object = nullptr;
};

// Watches an object without keeping it: empty once the object is gone or disposed.
template <class T>
class WeakRef {
 public:
  WeakRef() = default;
  WeakRef(std::nullptr_t) {}
  WeakRef(const T* object) : _anchor(object ? object->watch() : nullptr) { hold(); }
  WeakRef(const Ref<T>& ref) : WeakRef(ref.get()) {}
  WeakRef(const WeakRef& other) : _anchor(other._anchor) { hold(); }
  WeakRef(WeakRef&& other) noexcept : _anchor(std::exchange(other._anchor, nullptr)) {}
  ~WeakRef() {
    if (_anchor && --_anchor->watchers == 0) delete _anchor;
  }

  WeakRef& operator=(WeakRef other) noexcept {
    std::swap(_anchor, other._anchor);
    return *this;
  }

  T* get() const {
    if (!_anchor || !_anchor->object) return nullptr;
    return static_cast<T*>(const_cast<Object*>(_anchor->object));
  }
  Ref<T> lock() const { return Ref<T>(get()); }
  T* operator->() const { return get(); }
  T& operator*() const { return *get(); }
  explicit operator bool() const { return get() != nullptr; }
  bool empty() const { return get() == nullptr; }

  friend bool operator==(const WeakRef& a, const WeakRef& b) { return a.get() == b.get(); }

 private:
  void hold() {
    if (_anchor) ++_anchor->watchers;
  }

  WeakAnchor* _anchor = nullptr;
};

template <class T, class... Args>
Ref<T> make(Args&&... args) {
  return Ref<T>::adopt(new T(static_cast<Args&&>(args)...));
}
