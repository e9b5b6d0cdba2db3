/*
 * Keeps one counted entry for each owned object and lets go of them all on disposal. The
 * subclass's `onDispose` runs first, while the owned objects are still held, and the weak
 * references are emptied last. An entry leaves the list before its reference goes, because a
 * destructor may call back into this object.
 */
#include "foundation/DisposableObject.h"

#include <algorithm>

void DisposableObject::dispose() {
  if (_disposed) return;
  // Set before any other work, so that a nested `dispose` returns at once.
  _disposed = true;
  Ref<DisposableObject> keep(this);
  onDispose();
  releaseAllObjects();
  forgetWatchers();
}

void DisposableObject::own(Object* object) {
  if (!object) return;
  for (Owned& owned : _owned)
    if (owned.object == object) {
      ++owned.count;
      return;
    }
  _owned.push_back({Ref<Object>(object), 1});
}

bool DisposableObject::owns(const Object* object) const {
  return std::any_of(_owned.begin(), _owned.end(), [&](const Owned& o) { return o.object == object; });
}

void DisposableObject::releaseObject(Object* object) {
  for (size_t i = 0; i < _owned.size(); ++i) {
    if (!(_owned[i].object == object)) continue;
    if (--_owned[i].count == 0) {
      Ref<Object> last = std::move(_owned[i].object);
      _owned.erase(_owned.begin() + static_cast<ptrdiff_t>(i));
    }
    return;
  }
}

void DisposableObject::releaseAllObjects() {
  while (!_owned.empty()) {
    Ref<Object> last = std::move(_owned.back().object);
    _owned.pop_back();
  }
}
