#pragma once

#include <map>
#include <set>
#include <string>

#include "engine/stage/Scheduler.h"
#include "foundation/EventListener.h"
#include "foundation/Value.h"
#include "vosk/Injector.h"

class Action;
class BattleDelegate;
class BattleRoleSkillAction;
class Event;
class EventDispatcher;

// The groups of a battle's clips and figures, which pause and change speed with the battle.
inline constexpr const char* kBattleClips = "BattleMCGroup";
inline constexpr const char* kBattleFigures = "BattleSkelGroup";

// The hub of one battle scene. Its pieces find each other here and share the battle's time and events.
class BattleViewContext : public DisposableObject {
 public:
  BattleViewContext();
  ~BattleViewContext() override;

  // Named values: the pieces of the scene under their class names ("BattleGroundLayer"), and small pieces of state
  // ("MainPlayerId", "ComboPlayer"). Setting `Value()` removes the name.
  void setValue(std::string_view name, Value value);
  const Value& getValue(std::string_view name) const;
  template <class T>
  void setPiece(T* piece) {
    setValue(className<T>(), Ref<T>(piece));
  }
  // Returns null if the scene has no such piece.
  template <class T>
  T* get() const {
    return getValue(className<T>()).template asObject<T>();
  }

  void setInjector(Injector* injector) { _injector = Ref<Injector>(injector); }
  Injector* getInjector() const { return _injector.get(); }
  template <class T>
  Ref<T> getInstance(std::string_view name = {}) const {
    return _injector ? _injector->getInstance<T>(name) : nullptr;
  }
  void setBattleDelegate(const Ref<BattleDelegate>& delegate);
  BattleDelegate* getBattleDelegate() const;

  EventDispatcher* getEventDispatcher() const { return _eventDispatcher.get(); }
  void addEventListener(EventType type, EventListener listener, int priority = 0);
  void removeEventListener(EventType type, const EventListener& listener);
  void dispatch(const Event& event);

  // The speed that the player has chosen, and a factor on it for slow motion and for catching up with the server.
  void setTimeScale(double scale);
  double getTimeScale() const { return _timeScale; }
  void setTimeFactor(double factor);
  double getTimeFactor() const { return _timeFactor; }
  // Pauses have owners: `resume` ends only the pause of the same `who`, and the battle goes on when no pause is left.
  void pause(std::string_view who);
  void resume(std::string_view who);
  bool isPaused() const { return !_pauses.empty(); }
  // Returns how many seconds of battle time pass in a real second, 0 during a pause. The battle itself is driven at
  // this speed.
  double getSpeed() const { return isPaused() ? 0 : _timeScale * _timeFactor; }
  // Like `getSpeed`, but for all that moves on the screen: it is also 0 while the battle waits for the server's next
  // frame.
  double getPace() const { return _isWaiting ? 0 : getSpeed(); }
  void setWaiting(bool isWaiting);
  bool isWaiting() const { return _isWaiting; }

  // Timers. The interval always counts real time. The callback of `schedule` hears how much real time has passed, the
  // callback of `scalableSchedule` how much battle time.
  Ref<ScheduledTask> schedule(LuaScheduler::Handler callback, double interval = 0, bool atOnce = false);
  Ref<ScheduledTask> scalableSchedule(LuaScheduler::Handler callback, double interval = 0, bool atOnce = false);
  // Calls the function once after `seconds` of battle time, at the next tick at the earliest.
  Ref<ScheduledTask> callWithDelay(double seconds, Callback<void()> function);
  // Calls `update` with a progress from 0 to 1 during `seconds` of battle time, then calls `end`.
  Ref<ScheduledTask> runActionTask(double seconds, Callback<void(double)> update, Callback<void()> end = {});
  // Returns an action that runs the given one at the battle's pace:
  // `node->runAction(context.pace(act::fadeOut(0.3f)))`.
  Ref<Action> pace(const Ref<Action>& action);

  // Sets the battle's result. The battle counts as finished from then on, unless the result is `Value()`.
  void finishBattle(Value result) { _result = std::move(result); }
  bool isBattleFinished() const { return !_result.isNothing(); }
  const Value& queryBattleResult() const { return _result; }

  // The skill runs that the scene is showing. `act` is the run's id in the records.
  void addSkillAction(int act, const Ref<BattleRoleSkillAction>& action);
  BattleRoleSkillAction* getSkillAction(int act) const;
  void delSkillAction(int act);

 protected:
  void onDispose() override;

 private:
  void applyPace();

  Ref<Injector> _injector;
  Ref<EventDispatcher> _eventDispatcher;
  Ref<LuaScheduler> _scheduler;
  Ref<BattleDelegate> _battleDelegate;
  std::map<std::string, Value, std::less<>> _values;
  std::map<int, Ref<BattleRoleSkillAction>> _skillActions;
  std::set<std::string, std::less<>> _pauses;
  double _timeScale = 1, _timeFactor = 1;
  bool _isWaiting = false;
  Value _result;
};
