#pragma once

#include <optional>

#include "engine/Geometry.h"
#include "foundation/Callback.h"
#include "foundation/Value.h"

enum class BehaviorResult { Success, Failure };

// Who runs a tree of behaviour: a fighter on the field.
class BehaviorActor {
 public:
  // Its team is drawn on the other side than its records say.
  virtual bool isTeamFlipped() const = 0;
  // Where `x` rows from the centre line and column `y` of a zone lie on the field.
  virtual Vec2 relPosWithZoneAndOffset(double zone, double x, double y) const = 0;
  // Both call `done` once, unless something else takes their place.
  virtual void moveWithDuration(Vec2 position, double seconds, const std::string& animation, Callback<void()> done) = 0;
  virtual void switchState(const std::string& name, const Value& record, bool always, Callback<void()> done) = 0;

 protected:
  ~BehaviorActor() = default;
};

// A step of a behaviour tree. It ends at once with a result, or later by `finish`.
class BaseBehaviorNode : public Object {
 public:
  using Finished = Callback<void(BehaviorResult)>;

  void run(BehaviorActor* context, Finished finished);
  // Nobody hears of its end any more.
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
