#include "foundation/Ref.h"

Object::~Object() { forgetWatchers(); }

void Object::release() const {
  if (--_refCount > 0) return;
  // The object holds one reference to itself during the clean-up, which may pass it around.
  _refCount = 1;
  const_cast<Object*>(this)->onLastRelease();
  if (--_refCount == 0) delete this;
}

WeakAnchor* Object::watch() const {
  // The object itself counts as one watcher until it forgets the others.
  if (!_anchor) _anchor = new WeakAnchor{this, 1};
  return _anchor;
}

void Object::forgetWatchers() const {
  if (!_anchor) return;
  _anchor->object = nullptr;
  if (--_anchor->watchers == 0) delete _anchor;
  _anchor = nullptr;
}
