#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/Callback.h"

// A single event with plain functions as listeners. They are called by priority, the lowest number first, then in the
// order of adding. A listener may stop the rest of a dispatch with `swallow`.
template <class... Args>
class Signal {
 public:
  using Listener = Callback<void(Signal&, Args...)>;

  explicit Signal(std::string_view id) : _id(id) {}
  const std::string& getSignalId() const { return _id; }

  // If the listener was added before, it gets the new priority and moves behind the others that have it.
  Listener add(Listener listener, int priority = 0, bool isOneShot = false) {
    remove(listener);
    auto place = std::upper_bound(_entries.begin(), _entries.end(), priority,
                                  [](int p, const Entry& entry) { return p < entry.priority; });
    _entries.insert(place, {listener, priority, isOneShot});
    return listener;
  }
  Listener addOnce(Listener listener, int priority = 0) { return add(std::move(listener), priority, true); }
  void remove(const Listener& listener) {
    std::erase_if(_entries, [&](const Entry& entry) { return entry.listener == listener; });
  }
  void removeAll() { _entries.clear(); }
  bool hasListener(const Listener& listener) const {
    return std::any_of(_entries.begin(), _entries.end(),
                       [&](const Entry& entry) { return entry.listener == listener; });
  }

  // Stops the dispatch that is under way. A dispatch that starts inside another one shares the flag with it.
  void swallow() { _isSwallowed = true; }
  bool isSwallowed() const { return _isSwallowed; }

  // Calls the listeners. Those added meanwhile wait for the next dispatch, and those removed meanwhile aren't called.
  void dispatch(Args... args) {
    if (_entries.empty()) return;
    _isSwallowed = false;
    const std::vector<Entry> entries = _entries;
    for (const Entry& entry : entries) {
      if (!hasListener(entry.listener)) continue;
      if (entry.isOneShot) remove(entry.listener);
      entry.listener(*this, args...);
      if (_isSwallowed) return;
    }
  }

 private:
  struct Entry {
    Listener listener;
    int priority;
    bool isOneShot;
  };

  std::string _id;
  std::vector<Entry> _entries;
  bool _isSwallowed = false;
};
