#pragma once

#include <map>
#include <string>

#include "foundation/Ref.h"

// The player's heroes and bag items, by the ids that the server gives them. The registry keeps none of them alive.
class RemoteObjectRegistry {
 public:
  static RemoteObjectRegistry* getInstance() {
    static RemoteObjectRegistry registry;
    return &registry;
  }

  void registerObject(const std::string& id, Object* object) { _objects[id] = object; }
  void unregisterObject(const std::string& id) { _objects.erase(id); }

  // Returns null if there is no object with the id, or if it is of another class.
  template <class T>
  T* getObjectById(const std::string& id) const {
    auto found = _objects.find(id);
    return found == _objects.end() ? nullptr : dynamic_cast<T*>(found->second.get());
  }

 private:
  std::map<std::string, WeakRef<Object>> _objects;
};
