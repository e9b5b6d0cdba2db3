/*
 * Checks in which order an event dispatcher calls its listeners, and what happens when they change
 * it, let go of themselves or throw during a dispatch. Three bells share one log: a bell that is
 * rung adds its letter and then runs an optional callback, through which a test reaches into the
 * running dispatch. The log then shows who was called, and in which order.
 */
#include <gtest/gtest.h>

#include "foundation/EventDispatcher.h"
#include "foundation/Log.h"
#include "tests/EveryTest.h"

DEFINE_EVENT(EVT_RANG);

namespace {

struct Bell : DisposableObject {
  explicit Bell(std::string& log, char name) : _log(log), _name(name) {}
  void onRang(const Event&) {
    _log += _name;
    if (then) then();
  }
  Callback<void()> then;

 private:
  std::string& _log;
  char _name;
};

struct EventDispatcherTest : testing::Test {
  Ref<EventDispatcher> dispatcher = make<EventDispatcher>();
  // Must stay above the bells, which keep a reference to it: members are built from top to bottom
  // and destroyed the other way round.
  std::string log;
  Ref<Bell> a = make<Bell>(log, 'a'), b = make<Bell>(log, 'b'), c = make<Bell>(log, 'c');
};

}  // namespace

TEST_F(EventDispatcherTest, CallsByPriorityThenOrderAndEachOnce) {
  dispatcher->addEventListener(EVT_RANG, {a.get(), &Bell::onRang});
  dispatcher->addEventListener(EVT_RANG, {b.get(), &Bell::onRang}, -1);
  dispatcher->addEventListener(EVT_RANG, {c.get(), &Bell::onRang});
  // Adding a listener again neither calls it twice nor moves it behind c.
  dispatcher->addEventListener(EVT_RANG, {a.get(), &Bell::onRang});
  dispatcher->dispatchEvent(Event(EVT_RANG));
  EXPECT_EQ(log, "bac");
}

TEST_F(EventDispatcherTest, WhoIsRemovedDuringADispatchIsSkippedWhoIsAddedWaits) {
  dispatcher->addEventListener(EVT_RANG, {a.get(), &Bell::onRang});
  dispatcher->addEventListener(EVT_RANG, {b.get(), &Bell::onRang});
  a->then = [this] {
    dispatcher->removeEventListener(EVT_RANG, {b.get(), &Bell::onRang});
    dispatcher->addEventListener(EVT_RANG, {c.get(), &Bell::onRang});
  };
  dispatcher->dispatchEvent(Event(EVT_RANG));
  EXPECT_EQ(log, "a");
  dispatcher->dispatchEvent(Event(EVT_RANG));
  // The second dispatch adds "ac". The callback of a runs again, but b is already gone and c is
  // already there, so c still rings once.
  EXPECT_EQ(log, "aac");
}

TEST_F(EventDispatcherTest, AListenerLivesUntilItsMethodReturns) {
  dispatcher->addEventListener(EVT_RANG, {a.get(), &Bell::onRang});
  a->then = [this] {
    dispatcher->removeEventListener(EVT_RANG, {a.get(), &Bell::onRang});
    a->dispose();
    // Read while the fixture still holds its own reference, so a count above 1 means that the
    // dispatch holds another. Without that one, the next line would destroy the bell together with
    // the callback that is running.
    const int references = a->getRefCount();
    a = nullptr;
    log += references > 1 ? " still there" : " gone";
  };
  dispatcher->dispatchEvent(Event(EVT_RANG));
  EXPECT_EQ(log, "a still there");
}

TEST_F(EventDispatcherTest, AListenerThatThrowsIsReportedAndTheOthersRun) {
  expectError("no bell");
  std::string reported;
  setLogSink([&](LogLevel, std::string_view line) { reported += line; });
  dispatcher->addEventListener(EVT_RANG, {a.get(), &Bell::onRang});
  dispatcher->addEventListener(EVT_RANG, {b.get(), &Bell::onRang});
  a->then = [] { throw std::runtime_error("no bell"); };
  dispatcher->dispatchEvent(Event(EVT_RANG));
  // The sink writes to a local string, so it has to go before the test returns.
  setLogSink({});
  EXPECT_EQ(log, "ab");
  EXPECT_NE(reported.find("no bell"), std::string::npos);
}

TEST_F(EventDispatcherTest, AnEventMapTakesItsListenersAlong) {
  auto map = make<EventMap>();
  map->mapListener(dispatcher.get(), EVT_RANG, {a.get(), &Bell::onRang});
  map->dispose();
  EXPECT_FALSE(dispatcher->hasEventListener(EVT_RANG));
  EXPECT_THROW(make<EventMap>()->mapListener(nullptr, EVT_RANG, {a.get(), &Bell::onRang}), std::exception);
}
