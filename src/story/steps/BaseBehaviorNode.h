#pragma once

#include <optional>

#include "foundation/Callback.h"

namespace story {

class ScriptContext;

enum class BehaviorResult { Success, Failure };

// What starting a step returns: its result if it is finished at once, or std::nullopt if it finishes later by itself.
using Outcome = std::optional<BehaviorResult>;
inline constexpr Outcome kDone = BehaviorResult::Success, kLater = std::nullopt;

// A step of a story. It can be run again when it has ended.
class BaseBehaviorNode : public Object {
 public:
  using OnFinish = Callback<void(BaseBehaviorNode*, BehaviorResult)>;

  // Runs the step. Calls back once, perhaps before `run` returns. The context must outlive the run.
  void run(ScriptContext& context, OnFinish onFinish);
  // Ends the step and all that it has started, without calling back.
  void abort();
  bool isRunning() const { return _isRunning; }

 protected:
  virtual Outcome begin() = 0;
  virtual void onAbort() {}
  // Called whenever a run ends, whether it was finished or aborted.
  virtual void onEnd() {}

  void finish(BehaviorResult result = BehaviorResult::Success);
  // Returns a function that finishes this run. When the run is over, calling it does nothing.
  Callback<void()> whenDone();
  ScriptContext& getContext() const { return *_context; }

 private:
  ScriptContext* _context = nullptr;
  OnFinish _onFinish;
  int _runs = 0;
  bool _isRunning = false;
};

}  // namespace story
