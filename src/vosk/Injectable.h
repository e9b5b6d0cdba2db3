#pragma once

#include "foundation/Callback.h"
#include "foundation/DisposableObject.h"
#include "foundation/EventListener.h"
#include "vosk/ClassName.h"

class EventDispatcher;
class EventMap;
class InjectionPoint;
class Injector;

// Base of everything that gets its collaborators from the injector: Systems, Services, mediators,
// widgets, commands. It knows the shared event dispatcher, and its listeners go with it.
class Injectable : public DisposableObject {
 public:
  Injectable();
  ~Injectable() override;

  // The one that last injected this object; nothing before.
  Injector* getInjector() const;
  // Where the game's events travel. Nothing before the injection.
  EventDispatcher* getEventDispatcher() const;
  // Gives whether anybody listened.
  bool dispatch(const Event& event) const;

  // `mapEventListener(EVT_MAIL_CHANGED, &MailMediator::onMailsChanged)`
  template <class Self>
  void mapEventListener(EventType type, void (Self::*method)(const Event&)) {
    mapEventListener(getEventDispatcher(), type, {static_cast<Self*>(this), method});
  }
  template <class Self>
  void mapEventListener(EventType type, void (Self::*method)()) {
    mapEventListener(getEventDispatcher(), type, {static_cast<Self*>(this), method});
  }
  void mapEventListener(EventDispatcher* dispatcher, EventType type, EventListener listener, int priority = 0);

  // A method or function to be called later: it does nothing once this object is disposed.
  //   requestClaim(id, bind(&MailMediator::onClaimed));
  //   delayCallByTime(300, whileAlive([this] { showNext(); }));
  template <class Self, class R, class... Args>
  Callback<R(Args...)> bind(R (Self::*method)(Args...)) {
    return Callback<R(Args...)>::of(static_cast<Self*>(this), method);
  }
  template <class F>
  auto whileAlive(F function) {
    return [weak = WeakRef<Injectable>(this), function = std::move(function)](auto&&... args) mutable {
      using Result = decltype(function(std::forward<decltype(args)>(args)...));
      if (Ref<Injectable> self = weak.lock()) return function(std::forward<decltype(args)>(args)...);
      return Result();
    };
  }
  // The callback of a request that acts on success only; of a refusal the player is told anyway. The function
  // takes the answer's `data`, or nothing. Like `whileAlive`, it ends with this object.
  //   _service->requestClaim(params, true, onSuccess([this](const Value& data) { show(data["rewards"]); }));
  template <class F>
  auto onSuccess(F function) {
    return whileAlive([function = std::move(function)](const auto& response) mutable {
      if (!response.isSuccess()) return;
      if constexpr (std::is_invocable_v<F&>)
        function();
      else
        function(response.data);
    });
  }

 protected:
  // Set-up that needs the injected members: runs once all of them are filled.
  virtual void userInject() {}
  void onDispose() override;

 private:
  friend class InjectionPoint;
  friend class Injector;

  WeakRef<Injector> _injector;
  Ref<EventMap> _eventMap;
  InjectionPoint* _points = nullptr;
};

class InjectionPoint {
 public:
  InjectionPoint(const InjectionPoint&) = delete;
  InjectionPoint& operator=(const InjectionPoint&) = delete;

  explicit operator bool() const { return !_object.empty(); }

 protected:
  InjectionPoint(Injectable* owner, std::string_view key)
      : _owner(owner), _key(key), _next(std::exchange(owner->_points, this)) {}
  ~InjectionPoint() = default;
  [[noreturn]] void failMissing() const;

  Ref<Object> _object;

 private:
  friend class Injector;
  Injectable* _owner;
  std::string_view _key;
  InjectionPoint* _next;
};

// A collaborator: `Inject<MailSystem> _mailSystem{this};`. A forward declaration of the class is
// enough in the header. Filled after the constructor and before `userInject`; empty when no loaded
// module brings the class, and using it then throws.
template <class T>
class Inject : public InjectionPoint {
 public:
  explicit Inject(Injectable* owner) : InjectionPoint(owner, className<T>()) {}
  // By a name of its own; the text must live as long as the program.
  Inject(Injectable* owner, const char* key) : InjectionPoint(owner, key) {}

  T* get() const { return static_cast<T*>(_object.get()); }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (_object.empty()) failMissing();
    return *get();
  }
};
