/*
 * Checks the stage's frame loop and what hangs on it: the size of the window, the change of
 * scenes, timers, tidying at rest and a restart from inside a handler. Tests pass time themselves
 * through Stage::step, so they know how much of it a timer has seen. Changes asked for during a
 * frame take effect later, so the checks come on both sides of a step. The tests of sizes open and
 * close a stage of their own instead of using the fixture.
 */
#include <stdexcept>
#include <tuple>

#include "StageTest.h"
#include "engine/drawing/Picture.h"
#include "engine/stage/Scheduler.h"
#include "engine/stage/WindowPlace.h"
#include "tests/EveryTest.h"

using StageLoopTest = StageTest;

TEST(StageSize, IsFixedInHeightOnWideFramesAndInWidthOnOthers) {
  // At 2000 x 1000 the height stays 640 and the width becomes 640 * 2 = 1280. At 1024 x 768 the
  // width stays 1136 and the height becomes 1136 * 768 / 1024 = 852.
  for (auto [frameWidth, frameHeight, width, height] :
       {std::tuple(1136, 640, 1136.f, 640.f), {2000, 1000, 1280.f, 640.f}, {1024, 768, 1136.f, 852.f}}) {
    Stage::open({.back = StageBack::kNone, .frameWidth = frameWidth, .frameHeight = frameHeight});
    EXPECT_EQ(Stage::getWindowSize(), (Size{width, height}));
    Stage::close();
  }
}

TEST(StageSize, IsThatOfAWindowWhichOpensAsItWasLeft) {
  WindowPlace{{0, 0, 600, 600}}.keep();
  // The dummy driver lets SDL open a window without a screen. The variable is removed right after
  // opening so that it doesn't reach later tests. The square place of 600 x 600 gives the square
  // stage of 1136 x 1136.
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  Stage::open({.remembersPlace = true});
  unsetenv("SDL_VIDEODRIVER");
  EXPECT_EQ(Stage::getWindowSize(), (Size{1136, 1136}));
  Stage::close();
}

TEST_F(StageLoopTest, WhatStandsThereFollowsAWindowOfAnotherShape) {
  Ref<Node> screen = add({}, {}), smaller = add({}, {}), gone = add({}, {});
  std::string diary;
  for (Node* node : {screen.get(), smaller.get()}) Stage::fillWindow(*node);
  // A node that has been given a size of its own after fillWindow must keep it when the window
  // changes.
  smaller->setContentSize({50, 50});
  Stage::followShape(*screen, [&] { diary += "screen,"; });
  Stage::followShape(*gone, [&] { diary += "gone,"; });
  Stage::followShape(*smaller, [&] { diary += "smaller"; });
  // Drops the variable together with the node's place on the stage, so that its shape handler has
  // nothing left to follow and must stay silent.
  std::exchange(gone, nullptr)->removeFromParent();
  Stage::step(0.1);

  Stage::resizeFrame(2000, 1000);
  Stage::step(0.1);
  // The handlers run in the order in which they were added, and the step before the resize called
  // none of them.
  EXPECT_EQ(diary, "screen,smaller");
  EXPECT_EQ(screen->getContentSize(), (Size{1280, 640}));
  EXPECT_EQ(smaller->getContentSize(), (Size{50, 50}));
}

// A window's place as it was kept, and the box and state in which it must open again.
struct PlaceCase {
  const char* name;
  Rect kept, opened;
  WindowPlace::State state = WindowPlace::State::kNormal;
};
class WindowPlaceTest : public testing::TestWithParam<PlaceCase> {};

TEST_P(WindowPlaceTest, IsWithinReachAfterAScreenHasGone) {
  // The place goes through keep() and recall(), so the cases also check that it is stored without
  // a change.
  WindowPlace{GetParam().kept}.keep();
  WindowPlace place = WindowPlace::recall();
  // The usable parts of two screens side by side. The first one starts at 30, so a box at the very
  // top of it would not fit.
  place.moveOnto(std::vector<Rect>{{0, 30, 1920, 1050}, {1920, 0, 1280, 1024}});
  EXPECT_EQ(place.box, GetParam().opened);
  EXPECT_EQ(place.state, GetParam().state);
}

// A box out of reach is centred on the first screen: (1920 - 920) / 2 = 500 and 30 + (1050 - 550)
// / 2 = 280. One that is too large is cut to the screen and opens maximized. The last case would
// fit with 1030 of 1050, but that leaves too little for a title bar, so it opens maximized as
// well.
INSTANTIATE_TEST_SUITE_P(
    Stage, WindowPlaceTest,
    testing::Values(
        PlaceCase{"AsLeft", {100, 200, 1136, 640}, {100, 200, 1136, 640}},
        PlaceCase{"OnTheSecondScreen", {2000, 10, 900, 700}, {2000, 10, 900, 700}},
        PlaceCase{"OnAScreenThatHasGone", {-1500, 100, 920, 550}, {500, 280, 920, 550}},
        PlaceCase{"LargerThanTheScreen", {0, 30, 3840, 2160}, {0, 30, 1920, 1050}, WindowPlace::State::kMaximized},
        PlaceCase{"NewAndTooHighForItsTitleBar",
                  {-9999, 0, 1136, 1030},
                  {392, 40, 1136, 1030},
                  WindowPlace::State::kMaximized}),
    [](const auto& info) { return std::string(info.param.name); });

TEST_F(StageLoopTest, ScenesSwitchBetweenFramesTheLastOneWins) {
  std::string diary;
  scene->addStageHandler(Node::StageEvent::kExit, [&] { diary += "old leaves,"; });
  Ref<Node> skipped = make<Node>(), next = make<Node>();
  skipped->addStageHandler(Node::StageEvent::kEnter, [&] { diary += "skipped,"; });
  next->addStageHandler(Node::StageEvent::kEnter, [&] { diary += "new enters"; });
  delayCallByTime(0, [&] {
    Stage::replaceScene(skipped);
    Stage::replaceScene(next);
    // Neither call has changed the running scene yet. The switch waits for the frame, so the scene
    // that was replaced in between never enters.
    EXPECT_EQ(Stage::getRunningScene(), scene.get());
  });
  Stage::step(0.1);
  EXPECT_EQ(diary, "old leaves,new enters");
  EXPECT_EQ(Stage::getRunningScene(), next.get());
}

TEST_F(StageLoopTest, NodeTimersFollowTheTimeScaleAndEndWithTheNode) {
  Ref<Node> node = add({}, {});
  int calls = 0, frames = 0;
  node->schedule([&](float) { ++calls; }, 0.25f);
  int everyFrame = node->schedule([&](float) { ++frames; });
  Stage::setTimeScale(0.5f);
  for (int i = 0; i < 10; ++i) Stage::step(0.1);
  // Ten steps of 0.1 s at half speed are 0.5 s for the node, enough for two calls at 0.25 s. The
  // timer without an interval counts frames, so the time scale doesn't matter to it.
  EXPECT_EQ(calls, 2);
  EXPECT_EQ(frames, 10);
  node->unschedule(everyFrame);
  node->pause();
  Stage::step(1);
  EXPECT_EQ(calls, 2);
  node->resume();
  // Leaving the stage ends the timers for good: adding the node again must not bring them back.
  node->removeFromParent();
  scene->addChild(node);
  Stage::step(1);
  EXPECT_EQ(calls, 2);
}

TEST_F(StageLoopTest, ATimerThatThrowsStopsNobodyElse) {
  expectError(": x");
  expectError(": y");
  int calls = 0;
  // One exception comes from the scheduler and one from a node's timer, as a failure in either
  // must leave the other timers running.
  auto broken = LuaScheduler::getInstance()->schedule([](ScheduledTask*, double) { throw std::runtime_error("x"); });
  add({}, {})->schedule([](float) { throw std::runtime_error("y"); });
  add({}, {})->schedule([&](float) { ++calls; });
  delayCallByTime(0, [&] { ++calls; });
  Stage::step(0.1);
  // The healthy node timer and the delayed call each count once.
  EXPECT_EQ(calls, 2);
}

TEST_F(StageLoopTest, TimersKeepTheirPaceAndStopFromInside) {
  std::vector<double> times;
  LuaScheduler::getInstance()->schedule(
      [&](ScheduledTask* task, double seconds) {
        times.push_back(seconds);
        // The task stops itself during its fourth call. The 20 steps make 0.8 s, so without the
        // stop there would be more calls.
        if (times.size() == 4) task->stop();
      },
      0.1, true);
  for (int i = 0; i < 20; ++i) Stage::step(0.04);
  // The task runs every 0.1 s on average. Each time it is told how long that really was.
  ASSERT_EQ(times.size(), 4u);
  // Counted from the first call, the task is due at 0.1, 0.2 and 0.3 s, but frames come every 0.04
  // s. It runs at 0.12, 0.20 and 0.32, which gives gaps of 0.12, 0.08 and 0.12: a late call
  // doesn't push back the next one.
  EXPECT_EQ(times[0], 0);
  EXPECT_NEAR(times[1], 0.12, 1e-9);
  EXPECT_NEAR(times[2], 0.08, 1e-9);
  EXPECT_NEAR(times[3], 0.12, 1e-9);

  DelayHandle cancelled = delayCallByTime(50, [] { FAIL() << "a cancelled call was made"; });
  cancelDelayCall(cancelled);
  // Cancelling a second time, or with an empty handle, must do nothing.
  cancelDelayCall(cancelled);
  cancelDelayCall({});
  Stage::step(1);
}

TEST_F(StageLoopTest, AnyInputPutsOffTheTidyingAtRest) {
  const std::vector<Callback<void()>> inputs = {[] { Stage::touch(TouchEventType::kBegan, {}); },
                                                [] {
                                                  Stage::turnWheel({0, 1}, {});
                                                },
                                                [] { Stage::key(kKeySpace, true); }};
  for (const Callback<void()>& input : inputs) {
    // The weak reference doesn't keep the picture alive, so it shows when Pictures lets go of it.
    const WeakRef<Picture> kept = Pictures::get("kept.png").get();
    input();
    Stage::step(10);
    input();
    Stage::step(10);
    // 20 seconds have passed, but only 10 since the last input, so the picture is still there. Six
    // more make 16 without input, and then it must be gone.
    EXPECT_TRUE(kept) << "input " << &input - inputs.data();
    Stage::step(6);
    EXPECT_FALSE(kept);
  }
}

TEST_F(StageLoopTest, TheGameMayRestartFromItsOwnHandler) {
  WeakRef<Node> old = scene;
  add({}, {})->schedule([&](float) {
    // The fixture gives up its reference first, so that the old scene can be freed once the stage
    // has let go of it.
    scene = nullptr;
    Stage::close();
    Stage::open({.back = StageBack::kNone});
    // The timer that is running belongs to a node of the old scene, so that scene must last until
    // the handler has returned. It is gone after the step.
    EXPECT_TRUE(old);
  });
  Stage::step(0.1);
  EXPECT_FALSE(old);
  EXPECT_TRUE(Stage::isOpen());
  EXPECT_EQ(Stage::getRunningScene(), nullptr);
}
