#pragma once

#include <string>
#include <vector>

#include "foundation/Callback.h"

// A running timer; keep it to stop it, from inside its own callback too.
class ScheduledTask : public Object {
 public:
  void stop() { _stopped = true; }
  bool isStopped() const { return _stopped; }

 private:
  friend class LuaScheduler;
  friend Ref<ScheduledTask> delayCallByTime(double milliseconds, Callback<void()> function);
  Callback<void(ScheduledTask*, double)> _callback;
  double _interval = 0;
  double _untilCall = 0, _sinceCall = 0;
  bool _stopped = false;
  const std::type_info* _madeIn = nullptr;
};

// Interval timers in real time: neither a battle's speed nor its pause touches them.
class LuaScheduler : public Object {
 public:
  using Handler = Callback<void(ScheduledTask*, double)>;

  // The shared one. `make<LuaScheduler>()` gives a private one, which runs after `start()`.
  static LuaScheduler* getInstance();
  LuaScheduler();
  ~LuaScheduler() override;

  // Calls back with the task and the real seconds since its last call, every `seconds` (every frame
  // when 0 or 0.001), and once at once if asked.
  Ref<ScheduledTask> schedule(Handler callback, double seconds = 0, bool atOnce = false);
  void unschedule(const Ref<ScheduledTask>& task);

  void start() { _started = true; }
  void stop() { _started = false; }
  void pause() { _paused = true; }
  void resume() { _paused = false; }

  // Called by the frame loop, for every scheduler alive.
  static void updateAll(double seconds);
  // Who made the timers that still run, for tests and messages.
  static std::vector<std::string> describeTimers();
  // The shared one forgets its timers: the stage closes.
  static void clearShared();

 private:
  void update(double seconds);

  std::vector<Ref<ScheduledTask>> _tasks;
  bool _started = false;
  bool _paused = false;
};

using DelayHandle = Ref<ScheduledTask>;
// One call after that much real time; 0 means the next frame.
DelayHandle delayCallByTime(double milliseconds, Callback<void()> function);
// Harmless for a call that already ran, and for an empty handle.
void cancelDelayCall(const DelayHandle& handle);
