#pragma once

#include <optional>

#include "engine/Geometry.h"
#include "foundation/Callback.h"
#include "foundation/Value.h"

enum class BehaviorResult { Success, Failure };

// What a behaviour tree moves: a fighter on the field.
class BehaviorActor {
 public:
  // True if the fighter's team is drawn on the other side than its records say.
  virtual bool isTeamFlipped() const = 0;
  // Returns where `x` rows from the centre line and column `y` of a zone are, in the field's coordinates.
  virtual Vec2 relPosWithZoneAndOffset(double zone, double x, double y) const = 0;
  // Both call `done` once at their end. A new move replaces a move or an animation, a new animation only an animation.
  // What was replaced doesn't call `done`.
  virtual void moveWithDuration(Vec2 position, double seconds, const std::string& animation, Callback<void()> done) = 0;
  virtual void switchState(const std::string& name, const Value& record, bool always, Callback<void()> done) = 0;

 protected:
  ~BehaviorActor() = default;
};

// A step of a behaviour tree. It ends at once if `start` returns a result, or else later by `finish`.
class BaseBehaviorNode : public Object {
 public:
  using Finished = Callback<void(BehaviorResult)>;

  void run(BehaviorActor* context, Finished finished);
  // Stops the step. The callback of `run` isn't called any more.
  void abort();
  bool isRunning() const { return _isRunning; }

 protected:
  virtual std::optional<BehaviorResult> start() = 0;
  virtual void stop() {}
  void finish(BehaviorResult result);
  BehaviorActor* getContext() const { return _context; }

 private:
  BehaviorActor* _context = nullptr;
  Finished _finished;
  bool _isRunning = false;
};
