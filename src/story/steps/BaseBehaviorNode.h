#pragma once

#include <optional>

#include "foundation/Callback.h"

namespace story {

class ScriptContext;

enum class BehaviorResult { Success, Failure };

// What starting a step gives: its result when it is over at once, nothing when it finishes itself later.
using Outcome = std::optional<BehaviorResult>;
inline constexpr Outcome kDone = BehaviorResult::Success, kLater = std::nullopt;

// A step of a story's course. It can be run again once it has ended.
class BaseBehaviorNode : public Object {
 public:
  using OnFinish = Callback<void(BaseBehaviorNode*, BehaviorResult)>;

  // Calls back once, perhaps before it returns. The context outlives the run.
  void run(ScriptContext& context, OnFinish onFinish);
  // Ends the step and what it started, without calling back.
  void abort();
  bool isRunning() const { return _isRunning; }

 protected:
  virtual Outcome begin() = 0;
  virtual void onAbort() {}
  // However it ended.
  virtual void onEnd() {}

  void finish(BehaviorResult result = BehaviorResult::Success);
  // Finishes this run; once the run is over, calling it does nothing.
  Callback<void()> whenDone();
  ScriptContext& getContext() const { return *_context; }

 private:
  ScriptContext* _context = nullptr;
  OnFinish _onFinish;
  int _runs = 0;
  bool _isRunning = false;
};

}  // namespace story
