#pragma once

#include <cstddef>
#include <type_traits>
#include <utility>

// Where the weak references to an object look for it. Outlives the object for as long as there is a weak reference.
struct WeakAnchor {
  const class Object* object;
  int watchers;
};

// Base of all shared objects. It counts its references itself, starting at 1. Only one thread at a time may use an
// object.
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

  // Called when the last reference goes, before any destructor, so virtual calls still reach the subclass.
  virtual void onLastRelease() {}
  // Empties every WeakRef to this object.
  void forgetWatchers() const;

 private:
  template <class T>
  friend class WeakRef;
  WeakAnchor* watch() const;

  mutable int _refCount = 1;
  mutable WeakAnchor* _anchor = nullptr;
};

// A counted reference to a shared object, or null.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  // Shares an object that somebody else already holds. The count goes up by one.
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

  // Takes over the reference that a new object starts with. The count stays.
  static Ref adopt(T* object) {
    Ref ref;
    ref._object = object;
    return ref;
  }
  // Empties the reference without releasing the object. The caller must adopt or release what is returned.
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

// A reference that doesn't keep its object alive. It is empty once the object is deleted or disposed.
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
