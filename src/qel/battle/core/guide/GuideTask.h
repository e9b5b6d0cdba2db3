#pragma once

#include <coroutine>
#include <exception>
#include <utility>

// A coroutine that can wait in the middle, and returns whether it succeeded:
//
//   GuideTask lesson(GuideBattleBuilder& battle) {
//     co_await battle.sleepForTime(1000);
//     co_return co_await anotherLesson(battle);
//   }
//
// It begins when it is started or awaited. If the object is destroyed, the coroutine ends wherever it is.
class [[nodiscard]] GuideTask {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;

  struct promise_type {
    std::coroutine_handle<> whoWaits = std::noop_coroutine();
    std::exception_ptr error;
    bool result = true;

    struct BackToWhoWaits {
      bool await_ready() noexcept { return false; }
      std::coroutine_handle<> await_suspend(Handle done) noexcept { return done.promise().whoWaits; }
      void await_resume() noexcept {}
    };
    GuideTask get_return_object() { return GuideTask(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    BackToWhoWaits final_suspend() noexcept { return {}; }
    void return_value(bool isSuccess) { result = isSuccess; }
    void unhandled_exception() { error = std::current_exception(); }
  };

  GuideTask() = default;
  GuideTask(GuideTask&& other) noexcept : _handle(std::exchange(other._handle, nullptr)) {}
  GuideTask& operator=(GuideTask&& other) noexcept {
    std::swap(_handle, other._handle);
    return *this;
  }
  ~GuideTask() {
    if (_handle) _handle.destroy();
  }

  void start() { _handle.resume(); }
  bool isDone() const { return !_handle || _handle.done(); }
  // Returns the result of a task that is done. If an error has ended the task, it is thrown again.
  bool getResult() const {
    if (_handle.promise().error) std::rethrow_exception(_handle.promise().error);
    return _handle.promise().result;
  }

  bool await_ready() const { return false; }
  std::coroutine_handle<> await_suspend(std::coroutine_handle<> whoWaits) {
    _handle.promise().whoWaits = whoWaits;
    return _handle;
  }
  bool await_resume() const { return getResult(); }

 private:
  explicit GuideTask(Handle handle) : _handle(handle) {}
  Handle _handle;
};
