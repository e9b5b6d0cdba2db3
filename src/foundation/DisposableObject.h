#pragma once

#include <vector>

#include "foundation/Ref.h"

// Base of objects that must let go of something at a known moment: of listeners, timers, nodes or other objects.
// Disposed when the last reference goes, or earlier by `dispose()`. That empties all WeakRefs to it, so late callbacks
// find nobody.
class DisposableObject : public Object {
 public:
  // Lets go of everything. Later calls do nothing.
  void dispose();
  bool isDisposed() const { return _disposed; }

  // Owns the other object until each call was undone by `releaseObject`, or until this object is disposed. However many
  // calls there were, they hold a single reference.
  template <class T>
  T* retainObject(T* object) {
    own(object);
    return object;
  }
  void releaseObject(Object* object);
  void releaseAllObjects();
  // Like `retainObject`, but does nothing if this object owns the other one already. `autoManageObject(make<Widget>())`
  // disposes the widget together with this object, unless somebody else holds it, too.
  template <class T>
  T* autoManageObject(const Ref<T>& object) {
    if (object && !owns(object.get())) own(object.get());
    return object.get();
  }

 protected:
  // Called once, to let go of what the subclass holds. An override also calls the base's method, usually last.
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
