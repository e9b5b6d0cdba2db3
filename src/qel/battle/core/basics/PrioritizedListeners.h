#pragma once

#include <vector>

#include "foundation/Ref.h"

// Calls listeners in order of rising priority, and those of equal priority in the order in which they were added.
// Listeners may be added and removed during a `fire`: a removed one isn't called any more, a new one is called from the
// next `fire` on.
template <class... Args>
class PrioritizedListeners {
 public:
  // An object and the method that is called on it. Both together identify the listener.
  struct Listener {
    template <auto Method, class T>
    static Listener of(T* object) {
      return {object, [](void* self, Args... args) { (static_cast<T*>(self)->*Method)(args...); }};
    }
    void* object = nullptr;
    void (*call)(void* object, Args... args) = nullptr;
    friend bool operator==(const Listener&, const Listener&) = default;
  };

  // Adds a listener. One that was added before gets the new priority, and moves behind the others that have it.
  void add(Listener listener, int priority = 0) {
    // A `fire` that is running goes on over the old list.
    if (_firing) _entries = make<Entries>(*_entries.get());
    std::vector<Ref<Entry>>& list = _entries->list;
    Ref<Entry> added;
    for (size_t i = 0; i < list.size(); ++i) {
      if (list[i]->isRemoved || list[i]->listener != listener) continue;
      added = list[i];
      list.erase(list.begin() + static_cast<std::ptrdiff_t>(i));
      break;
    }
    if (!added) added = make<Entry>(listener, priority);
    added->priority = priority;
    size_t place = list.size();
    while (place > 0 && list[place - 1]->priority > priority) --place;
    list.insert(list.begin() + static_cast<std::ptrdiff_t>(place), added);
  }
  void remove(Listener listener) {
    for (const Ref<Entry>& entry : _entries->list) {
      if (!entry->isRemoved && entry->listener == listener) {
        entry->isRemoved = true;
        _hasRemoved = true;
      }
    }
    if (!_firing) compact();
  }
  bool has(Listener listener) const {
    for (const Ref<Entry>& entry : _entries->list)
      if (!entry->isRemoved && entry->listener == listener) return true;
    return false;
  }

  void fire(Args... args) {
    if (_entries->list.empty()) return;
    const Ref<Entries> entries = _entries;
    const Firing firing(*this);
    for (const Ref<Entry>& entry : entries->list)
      if (!entry->isRemoved) entry->listener.call(entry->listener.object, args...);
  }

 private:
  struct Entry : Object {
    Entry(Listener l, int p) : listener(l), priority(p) {}
    Listener listener;
    int priority;
    bool isRemoved = false;
  };
  struct Entries : Object {
    Entries() = default;
    Entries(const Entries& other) : list(other.list) {}
    std::vector<Ref<Entry>> list;
  };
  struct Firing {
    explicit Firing(PrioritizedListeners& fired) : listeners(fired) { ++listeners._firing; }
    ~Firing() {
      if (--listeners._firing == 0) listeners.compact();
    }
    PrioritizedListeners& listeners;
  };

  void compact() {
    if (!_hasRemoved) return;
    std::erase_if(_entries->list, [](const Ref<Entry>& entry) { return entry->isRemoved; });
    _hasRemoved = false;
  }

  Ref<Entries> _entries = make<Entries>();
  int _firing = 0;
  bool _hasRemoved = false;
};
