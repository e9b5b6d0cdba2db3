#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "foundation/DisposableObject.h"
#include "foundation/EventListener.h"

// Carries events to their listeners: lowest priority number first, then in the order of adding. A dispatch calls the
// listeners that were there when it began, except those removed meanwhile. If a listener throws, the error is reported,
// and the others still run.
class EventDispatcher : public DisposableObject {
 public:
  // Does nothing if the listener was already added for this event.
  void addEventListener(EventType type, EventListener listener, int priority = 0);
  void removeEventListener(EventType type, const EventListener& listener);
  bool hasEventListener(EventType type) const;
  void clearAllListeners();
  // Returns the name of the event for each listener, for tests and messages.
  std::vector<std::string> describeListeners() const;

  // Returns true if anybody listened.
  bool dispatchEvent(const Event& event);

 private:
  struct Entry {
    EventListener listener;
    int priority;
    uint64_t id;
  };
  struct Bucket {
    EventType type;
    std::vector<Entry> entries;
  };

  std::unordered_map<uint64_t, Bucket> _buckets;
  uint64_t _nextId = 1;
};

// Remembers the listeners that one owner has added, and removes them all when this map is disposed.
class EventMap : public DisposableObject {
 public:
  // Throws if `dispatcher` is null.
  void mapListener(EventDispatcher* dispatcher, EventType type, EventListener listener, int priority = 0);
  void unmapListener(EventDispatcher* dispatcher, EventType type, const EventListener& listener);
  void unmapAllListeners();

 protected:
  void onDispose() override;

 private:
  struct Entry {
    WeakRef<EventDispatcher> dispatcher;
    EventType type;
    EventListener listener;
  };
  std::vector<Entry> _entries;
};
