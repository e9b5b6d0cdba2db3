#pragma once

#include <vector>

#include "foundation/Ref.h"

// Listeners in order of rising priority, equal ones in the order of adding. They may come and go
// while the list is being fired: who was removed is not called any more, who was added only next time.
template <class... Args>
class PrioritizedListeners {
 public:
  // An object and one of its methods; the two together say who listens.
  struct Listener {
    template <auto Method, class T>
    static Listener of(T* object) {
      return {object, [](void* self, Args... args) { (static_cast<T*>(self)->*Method)(args...); }};
    }
    void* object = nullptr;
    void (*call)(void* object, Args... args) = nullptr;
    friend bool operator==(const Listener&, const Listener&) = default;
  };

  // A listener that is there already moves behind the others of the priority.
  void add(Listener listener, int priority = 0) {
    // Whoever is being called goes on over the list as it was.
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
