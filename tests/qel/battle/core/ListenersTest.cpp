#include <gmock/gmock.h>

#include <stdexcept>

#include "qel/battle/core/basics/BattleTimer.h"
#include "qel/battle/core/basics/PrioritizedListeners.h"

using testing::ElementsAre;

namespace {

using Listeners = PrioritizedListeners<int>;

struct Listener {
  Listener(std::string& log, char letter, Callback<void()> action = {})
      : course(&log), name(letter), react(std::move(action)) {}
  void hear(int) {
    *course += name;
    react();
  }
  Listeners::Listener get() { return Listeners::Listener::of<&Listener::hear>(this); }

  std::string* course;
  char name;
  Callback<void()> react;
};

}  // namespace

TEST(PrioritizedListeners, CallsLowerPrioritiesFirstAndReaddedOnesLast) {
  std::string course;
  Listener a(course, 'A'), b(course, 'B'), c(course, 'C'), d(course, 'D');
  Listeners listeners;
  listeners.add(a.get(), 5);
  listeners.add(b.get(), 0);
  listeners.add(c.get(), 5);
  listeners.add(d.get(), -1);
  listeners.fire(0);
  listeners.add(a.get(), 5);
  listeners.fire(0);
  listeners.add(a.get(), 0);
  listeners.fire(0);
  EXPECT_EQ(course,
            "DBAC"
            "DBCA"
            "DBAC");
}

TEST(PrioritizedListeners, MayChangeWhileTheyAreCalled) {
  std::string course;
  Listeners listeners;
  Listener late(course, 'L'), victim(course, 'V');
  bool isFirst = true;
  Listener changer(course, 'C', [&] {
    if (!std::exchange(isFirst, false)) return;
    listeners.remove(victim.get());
    listeners.add(late.get(), -1);
    listeners.fire(0);  // already calls the changed list
  });
  Listener last(course, 'Z');
  listeners.add(changer.get());
  listeners.add(victim.get());
  listeners.add(last.get());
  listeners.fire(0);
  EXPECT_EQ(course,
            "C"
            "LCZ"
            "Z");
  EXPECT_FALSE(listeners.has(victim.get()));
}

TEST(PrioritizedListeners, GoOnOverTheListAsItWasAndAfterAnError) {
  std::string course;
  Listeners listeners;
  Listener moved(course, 'M'), victim(course, 'V');
  Listener changer(course, 'C', [&] {
    listeners.add(moved.get(), 9);
    listeners.remove(victim.get());
    if (course.size() > 2) throw std::runtime_error("third time");
  });
  Listener last(course, 'Z');
  listeners.add(changer.get());
  listeners.add(moved.get());
  listeners.add(last.get());
  listeners.add(victim.get());
  listeners.fire(0);
  EXPECT_EQ(course, "CMZ");
  EXPECT_THROW(listeners.fire(0), std::runtime_error);
  course.clear();
  listeners.fire(0);
  EXPECT_EQ(course, "CZM");
}

TEST(BattleTimer, RepeatsWhenItsCallbackRestartsIt) {
  int rings = 0;
  BattleTimer timer(100, [&](BattleTimer& self) {
    if (++rings < 3) self.restart();
  });
  BattleTimerScheduler scheduler;
  scheduler.addTimer(timer);
  for (int i = 1; i <= 4; ++i) scheduler.update(30);
  EXPECT_EQ(rings, 1);
  scheduler.addTimer(timer);  // changes nothing: the scheduler still has the timer
  for (int i = 1; i <= 4; ++i) scheduler.update(30);
  EXPECT_EQ(rings, 2);
  for (int i = 1; i <= 8; ++i) scheduler.update(30);
  EXPECT_EQ(rings, 3);
  EXPECT_TRUE(timer.isDone());
  EXPECT_TRUE(scheduler.empty());
}

TEST(BattleTimer, TimersMayLeaveAndComeDuringAnUpdate) {
  std::string course;
  BattleTimerScheduler scheduler;
  BattleTimer removed(10, [&](BattleTimer&) { course += 'R'; }), added(10, [&](BattleTimer&) { course += 'A'; });
  BattleTimer changer(10, [&](BattleTimer&) {
    course += 'C';
    scheduler.removeTimer(removed);
    scheduler.addTimer(added);
  });
  scheduler.addTimer(changer);
  scheduler.addTimer(removed);
  scheduler.update(10);
  EXPECT_EQ(course, "C");
  scheduler.update(10);
  EXPECT_EQ(course, "CA");
}
