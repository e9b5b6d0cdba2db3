#pragma once

#include <vector>

#include "foundation/EventType.h"
#include "vosk/Injector.h"

class Event;
class EventDispatcher;

// Runs commands: each dispatch of a mapped event makes one, injects it and executes it, before all
// other listeners of the event hear of it.
class CommandMap : public DisposableObject {
 public:
  CommandMap(EventDispatcher* dispatcher, Injector* injector);

  template <class T>
  void mapEvent(EventType event, bool isOneShot = false) {
    mapEvent(
        event, className<T>(), [] { return Ref<Object>(make<T>()); }, isOneShot);
  }
  // One-shot: forgotten before it runs for the first time.
  void mapEvent(EventType event, std::string_view commandClass, Injector::Maker maker, bool isOneShot = false);
  void unmapEvent(EventType event, std::string_view commandClass);

 protected:
  void onDispose() override;

 private:
  struct Entry {
    EventType event;
    std::string_view commandClass;
    Injector::Maker maker;
    bool isOneShot;
  };
  void onEvent(const Event& event);

  Ref<EventDispatcher> _dispatcher;
  WeakRef<Injector> _injector;
  std::vector<Entry> _entries;
};
