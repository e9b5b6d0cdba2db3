/*
 * Sends events to listeners kept in one sorted list for each event type, and lets an owner
 * withdraw its listeners together. `dispatchEvent` walks a copy of the list and checks each entry
 * against the live one, so listeners may add, remove or clear listeners while it runs. `EventMap`
 * records what it adds and refers to dispatchers weakly, so it doesn't keep them alive.
 */
#include "foundation/EventDispatcher.h"

#include <algorithm>
#include <stdexcept>

#include "foundation/ErrorTrap.h"

void EventDispatcher::addEventListener(EventType type, EventListener listener, int priority) {
  Bucket& bucket = _buckets[type.hash];
  bucket.type = type;
  auto& entries = bucket.entries;
  // A listener added again keeps its first priority, even if the new one differs.
  for (const Entry& entry : entries)
    if (entry.listener == listener) return;
  // Finds the place behind all entries of the same priority: with 0, 0, 5 in the list, a new 0
  // goes before the 5.
  auto place = std::upper_bound(entries.begin(), entries.end(), priority,
                                [](int p, const Entry& entry) { return p < entry.priority; });
  entries.insert(place, {listener, priority, _nextId++});
}

void EventDispatcher::removeEventListener(EventType type, const EventListener& listener) {
  auto found = _buckets.find(type.hash);
  if (found == _buckets.end()) return;
  std::erase_if(found->second.entries, [&](const Entry& entry) { return entry.listener == listener; });
}

bool EventDispatcher::hasEventListener(EventType type) const {
  auto found = _buckets.find(type.hash);
  return found != _buckets.end() && !found->second.entries.empty();
}

void EventDispatcher::clearAllListeners() { _buckets.clear(); }

std::vector<std::string> EventDispatcher::describeListeners() const {
  std::vector<std::string> events;
  for (const auto& [hash, bucket] : _buckets)
    events.insert(events.end(), bucket.entries.size(), std::string(bucket.type.name));
  return events;
}

bool EventDispatcher::dispatchEvent(const Event& event) {
  if (!hasEventListener(event.getType())) return false;
  // A listener may drop the last reference to this dispatcher, which the loop still needs.
  Ref<EventDispatcher> keep(this);
  event.setTarget(this);
  event.setCurrentTarget(this);
  event.setCurrentPhase(EventPhase::kAtTarget);
  uint64_t hash = event.getType().hash;
  const std::vector<Entry> snapshot = _buckets[hash].entries;
  for (const Entry& entry : snapshot) {
    auto found = _buckets.find(hash);
    // The whole bucket is gone after `clearAllListeners`, so nobody is left to call.
    if (found == _buckets.end()) break;
    const auto& now = found->second.entries;
    // The id is compared, not the listener: one that was removed and added again during this
    // dispatch has a new id and waits for the next event.
    if (std::none_of(now.begin(), now.end(), [&](const Entry& e) { return e.id == entry.id; })) continue;
    trycall([&] { entry.listener(event); });
  }
  return true;
}

void EventMap::mapListener(EventDispatcher* dispatcher, EventType type, EventListener listener, int priority) {
  if (!dispatcher) throw std::invalid_argument(" EventMap:mapListener : dispatcher should not be nil!");
  dispatcher->addEventListener(type, listener, priority);
  // The dispatcher ignores a repeated listener, so the map must not record it twice either: a
  // single `unmapListener` undoes both calls.
  for (const Entry& entry : _entries)
    if (entry.dispatcher.get() == dispatcher && entry.type == type && entry.listener == listener) return;
  _entries.push_back({WeakRef<EventDispatcher>(dispatcher), type, listener});
}

void EventMap::unmapListener(EventDispatcher* dispatcher, EventType type, const EventListener& listener) {
  auto found = std::find_if(_entries.begin(), _entries.end(), [&](const Entry& entry) {
    return entry.dispatcher.get() == dispatcher && entry.type == type && entry.listener == listener;
  });
  // A listener that wasn't added through this map stays with the dispatcher.
  if (found == _entries.end()) return;
  _entries.erase(found);
  if (dispatcher) dispatcher->removeEventListener(type, listener);
}

void EventMap::unmapAllListeners() {
  // The list is emptied before the loop, which then works on its own copy. Dispatchers that no
  // longer exist are skipped.
  for (const Entry& entry : std::exchange(_entries, {}))
    if (entry.dispatcher) entry.dispatcher->removeEventListener(entry.type, entry.listener);
}

void EventMap::onDispose() { unmapAllListeners(); }
