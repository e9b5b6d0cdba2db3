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

// The clips and figures of a battle, which pause and change speed with it.
inline constexpr const char* kBattleClips = "BattleMCGroup";
inline constexpr const char* kBattleFigures = "BattleSkelGroup";

// The hub of one battle scene: its pieces find each other here, share its time and its events.
class BattleViewContext : public DisposableObject {
 public:
  BattleViewContext();
  ~BattleViewContext() override;

  // Named values: the layers of the scene under their class names ("BattleGroundLayer"), and small
  // pieces of state ("MainPlayerId", "ComboPlayer"). Storing nothing removes the name.
  void setValue(std::string_view name, Value value);
  const Value& getValue(std::string_view name) const;
  template <class T>
  void setPiece(T* piece) {
    setValue(className<T>(), Ref<T>(piece));
  }
  // Nothing when the scene has no such piece.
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

  // The speed that the player chose, and a factor on it for slow motion and for catching up.
  void setTimeScale(double scale);
  double getTimeScale() const { return _timeScale; }
  void setTimeFactor(double factor);
  double getTimeFactor() const { return _timeFactor; }
  // Each that pauses the battle takes back its own pause only; the battle goes on when none is left.
  void pause(std::string_view who);
  void resume(std::string_view who);
  bool isPaused() const { return !_pauses.empty(); }
  // Battle seconds in a real second; for whoever drives the battle.
  double getSpeed() const { return isPaused() ? 0 : _timeScale * _timeFactor; }
  // The same for all that moves: it stands still while the battle's next moment is awaited.
  double getPace() const { return _isWaiting ? 0 : getSpeed(); }
  void setWaiting(bool isWaiting);
  bool isWaiting() const { return _isWaiting; }

  // Timers: intervals always count real time; a scalable one is told how much battle time has passed.
  Ref<ScheduledTask> schedule(LuaScheduler::Handler callback, double interval = 0, bool atOnce = false);
  Ref<ScheduledTask> scalableSchedule(LuaScheduler::Handler callback, double interval = 0, bool atOnce = false);
  // Once, after so many seconds of battle time; the next tick at the earliest.
  Ref<ScheduledTask> callWithDelay(double seconds, Callback<void()> function);
  // Drives `update` from 0 to 1 in battle time, then calls `end`.
  Ref<ScheduledTask> runActionTask(double seconds, Callback<void(double)> update, Callback<void()> end = {});
  // The same action, at the battle's pace: `node->runAction(context.pace(act::fadeOut(0.3f)))`.
  Ref<Action> pace(const Ref<Action>& action);

  // Decided once; a result of nothing doesn't count.
  void finishBattle(Value result) { _result = std::move(result); }
  bool isBattleFinished() const { return !_result.isNothing(); }
  const Value& queryBattleResult() const { return _result; }

  // The skill runs that are on show, by their id in the records.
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
