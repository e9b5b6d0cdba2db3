#pragma once

#include <cstring>
#include <type_traits>
#include <typeinfo>
#include <utility>

#include "foundation/Ref.h"

template <class Signature>
class Callback;

// A function to call later. Copies share one closure and cost a counter; an empty one can be called
// and does nothing. A callback may replace or drop itself while it runs.
template <class R, class... Args>
class Callback<R(Args...)> {
 public:
  Callback() = default;
  Callback(std::nullptr_t) {}
  template <class F, class = std::enable_if_t<!std::is_same_v<std::decay_t<F>, Callback> &&
                                              std::is_invocable_r_v<R, std::decay_t<F>&, Args...>>>
  Callback(F&& function) : _closure(make<Closure<std::decay_t<F>>>(std::forward<F>(function))) {}

  // Calls a method of an object for as long as the object lives.
  template <class T>
  static Callback of(T* object, R (T::*method)(Args...)) {
    return [weak = WeakRef<T>(object), method](Args... args) -> R {
      if (Ref<T> self = weak.lock()) return (self.get()->*method)(static_cast<Args>(args)...);
      return R();
    };
  }

  R operator()(Args... args) const {
    if (!_closure) return R();
    Ref<ClosureBase> keep = _closure;
    return keep->call(static_cast<Args>(args)...);
  }

  explicit operator bool() const { return !_closure.empty(); }
  // Names the code that it was made in, for messages; nothing for an empty one.
  const std::type_info* getType() const { return _closure ? &typeid(*_closure) : nullptr; }
  friend bool operator==(const Callback& a, const Callback& b) { return a._closure == b._closure; }

 private:
  struct ClosureBase : Object {
    virtual R call(Args... args) = 0;
  };
  template <class F>
  struct Closure final : ClosureBase {
    explicit Closure(const F& f) : function(f) {}
    explicit Closure(F&& f) : function(std::move(f)) {}
    R call(Args... args) override { return static_cast<R>(function(static_cast<Args>(args)...)); }
    F function;
  };

  Ref<ClosureBase> _closure;
};
