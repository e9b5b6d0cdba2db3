#pragma once

#include <cstring>

#include "foundation/Event.h"

// An object and one of its methods. Listeners are added and removed by this pair:
//
//   listener(this, &MailMediator::onMailsChanged)
//
// The object is kept alive only while the method runs, so its listeners must be removed when it is disposed. An
// EventMap does that.
class EventListener {
 public:
  EventListener() = default;

  template <class T, class Base>
  EventListener(T* object, void (Base::*method)(const Event&)) : EventListener(static_cast<Base*>(object), method, 0) {}
  template <class T, class Base>
  EventListener(T* object, void (Base::*method)()) : EventListener(static_cast<Base*>(object), method, 0) {}

  void operator()(const Event& event) const { _call(*this, event); }
  const void* getObject() const { return _object; }
  friend bool operator==(const EventListener& a, const EventListener& b) {
    return a._object == b._object && a._call == b._call && std::memcmp(a._method, b._method, sizeof a._method) == 0;
  }

 private:
  template <class T, class Method>
  EventListener(T* object, Method method, int) : _object(object) {
    static_assert(sizeof method <= sizeof _method);
    std::memcpy(_method, &method, sizeof method);
    _call = [](const EventListener& self, const Event& event) {
      Method m;
      std::memcpy(&m, self._method, sizeof m);
      T* target = static_cast<T*>(self._object);
      // The method may close its own screen, and must still be able to go on.
      Ref<Object> keep;
      if constexpr (std::is_base_of_v<Object, T>) keep = Ref<Object>(target);
      if constexpr (std::is_invocable_v<Method, T*, const Event&>)
        (target->*m)(event);
      else
        (target->*m)();
    };
  }

  void* _object = nullptr;
  unsigned char _method[2 * sizeof(void*)] = {};
  void (*_call)(const EventListener&, const Event&) = nullptr;
};
