#pragma once

#include <vector>

#include "foundation/Ref.h"

// Holds something that must be let go at a known moment: listeners, timers, nodes, other objects.
// Disposed when its last reference goes, or earlier by `dispose()`; from then on its WeakRefs are
// empty, so late callbacks find nobody.
class DisposableObject : public Object {
 public:
  // Lets go of everything, once; later calls do nothing.
  void dispose();
  bool isDisposed() const { return _disposed; }

  // Owns the other object: however often it is retained, it is held by one reference and released
  // when the last retain is given back or this object is disposed.
  template <class T>
  T* retainObject(T* object) {
    own(object);
    return object;
  }
  void releaseObject(Object* object);
  void releaseAllObjects();
  // Owns a new object: `autoManageObject(make<Widget>())` disposes the widget with this object.
  template <class T>
  T* autoManageObject(const Ref<T>& object) {
    if (object && !owns(object.get())) own(object.get());
    return object.get();
  }

 protected:
  // What a subclass lets go of; it calls the base's last.
  virtual void onDispose() {}
  void onLastRelease() override { dispose(); }

 private:
  struct Owned {
    Ref<Object> object;
    int count;
  };
  void own(Object* object);
  bool owns(const Object* object) const;

  std::vector<Owned> _owned;
  bool _disposed = false;
};
