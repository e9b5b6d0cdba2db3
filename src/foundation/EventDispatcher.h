#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "foundation/DisposableObject.h"
#include "foundation/EventListener.h"

// Carries events to their listeners: lowest priority number first, then in the order of adding.
// A dispatch calls who listened when it began and skips whoever was removed meanwhile. A listener
// that throws is reported and the others still run.
class EventDispatcher : public DisposableObject {
 public:
  // The same listener counts once.
  void addEventListener(EventType type, EventListener listener, int priority = 0);
  void removeEventListener(EventType type, const EventListener& listener);
  bool hasEventListener(EventType type) const;
  void clearAllListeners();
  // The name of an event for each listener, for tests and messages.
  std::vector<std::string> describeListeners() const;

  // Gives whether anybody listened.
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

// Remembers the listeners that one owner added, so that they go together.
class EventMap : public DisposableObject {
 public:
  // Throws when there is no dispatcher.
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
