#pragma once

#include <cstring>
#include <type_traits>
#include <typeinfo>
#include <utility>

#include "foundation/Ref.h"

template <class Given, class Wanted>
concept UsableAs = std::is_void_v<Wanted> || std::is_convertible_v<Given, Wanted>;

template <class Signature>
class Callback;

// A function to call later. Copies share one closure and are cheap. An empty callback can be called and does nothing. A
// callback may replace or drop itself while it runs.
template <class R, class... Args>
class Callback<R(Args...)> {
 public:
  Callback() = default;
  Callback(std::nullptr_t) {}
  // Compiled once for each lambda of the game. It uses little of the standard library, which keeps the build short.
  template <class F>
  requires(!std::is_base_of_v<Callback, F>) && requires(F& function) {
    { function(std::declval<Args>()...) } -> UsableAs<R>;
  }
  Callback(F function) : _closure(Ref<ClosureBase>::adopt(new Closure<F>(static_cast<F&&>(function)))) {}

  // Returns a callback that calls the object's method. It does nothing once the object is deleted or disposed.
  template <class T>
  static Callback of(T* object, R (T::*method)(Args...)) {
    return ofObject(object, static_cast<Method>(method));
  }

  R operator()(Args... args) const {
    if (!_closure) return R();
    Ref<ClosureBase> keep = _closure;
    return keep->call(static_cast<Args>(args)...);
  }

  explicit operator bool() const { return !_closure.empty(); }
  // Returns a type named after the code that made the callback, for messages. Null if the callback is empty.
  const std::type_info* getType() const { return _closure ? &typeid(*_closure) : nullptr; }
  friend bool operator==(const Callback& a, const Callback& b) { return a._closure == b._closure; }

 private:
  using Method = R (Object::*)(Args...);

  static Callback ofObject(Object* object, Method method) {
    return [weak = WeakRef<Object>(object), method](Args... args) -> R {
      if (Ref<Object> self = weak.lock()) return (self.get()->*method)(static_cast<Args>(args)...);
      return R();
    };
  }

  struct ClosureBase : Object {
    virtual R call(Args... args) = 0;
  };
  template <class F>
  struct Closure final : ClosureBase {
    explicit Closure(F&& f) : function(static_cast<F&&>(f)) {}
    R call(Args... args) override { return static_cast<R>(function(static_cast<Args>(args)...)); }
    F function;
  };

  Ref<ClosureBase> _closure;
};
