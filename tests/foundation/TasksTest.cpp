/*
 * Checks how single and grouped tasks report progress, spread over frames, fail and stop. The
 * fixture turns every report of a task into a word of one text, so a test compares what was
 * reported and also in which order. Tests start a task, move it on with runFrame() and answer
 * pending work by hand, which makes each step repeatable.
 */
#include <gtest/gtest.h>

#include "foundation/Clock.h"
#include "foundation/Log.h"
#include "foundation/dunmar/TaskBuilder.h"
#include "tests/EveryTest.h"

using namespace dunmar;

namespace {

class TasksTest : public testing::Test {
 protected:
  TasksTest() {
    Clock::setManual(true);
    setLogSink([](LogLevel, std::string_view) {});
  }
  // The clock, the log sink and the asset loader outlive a test, so they are put back for the next
  // one.
  ~TasksTest() override {
    Clock::setManual(false);
    setLogSink({});
    setAssetLoader({});
  }

  // Runs the task, and adds what it reports to `told`: "0.5 ", "done ", "warning:text ".
  void run(const Ref<Task>& task) {
    auto listener = make<TaskListener>();
    listener->onProgress = [this](Task*, double progress) { told += Value(progress).asText() + " "; };
    listener->onCompleted = [this](Task*) { told += "done "; };
    listener->onAbort = [this](Task*) { told += "aborted "; };
    listener->onError = [this](Task*, const std::string& message, ErrorLevel level) {
      told += (level == kError ? "error:" : "warning:") + message + " ";
    };
    task->setTaskListener(listener);
    task->start();
  }

  // Returns a task that stays pending until the test calls finish(). Its second function notes
  // that the task was stopped from outside, by an abort or by an error beside it.
  Ref<CustomTask> waiting() {
    return make<CustomTask>([](CustomTask*) { return TaskResult::pending(); },
                            [this](CustomTask*) { told += "stopped "; });
  }

  std::string told;
};

class Pictures : public AssetLoader {
 public:
  // Images are looked up under the name returned here, which is why addImage() knows
  // "en_there.png" while the test asks for "there.png".
  std::string identifyLanguageFile(const std::string& file) override { return "en_" + file; }
  bool addImage(const std::string& file) override { return file == "en_there.png"; }
  // Keeps the callback, so that the test decides when loading ends and how.
  void addImageAsync(const std::string&, Callback<void(bool)> done) override { answer = done; }
  void addSpriteFrames(const std::string&) override {}
  void addMovieClipLibrary(const std::string&) override {}

  Callback<void(bool)> answer;
};

}  // namespace

TEST_F(TasksTest, AGroupCountsAsMuchAsItsMembers) {
  Ref<CustomTask> slow = waiting();
  run(TaskBuilder::buildSequencialTask([&](TaskBuilder& b) {
    b.DO_ACTION([] {});
    b.PARALLEL();
    b.DO_ACTION([] {}, 2);
    b.ADD_TASK(1, slow);
    b.END();
  }));
  // The first action weighs 1 and the group 2 + 1, so 3 of 4 parts are done while `slow` waits. A
  // group that counted as one member would give another share.
  EXPECT_EQ(told, "0.75 ");
  runFrame();
  slow->finish();
  EXPECT_EQ(told, "0.75 ") << "the group must go on at the next frame, not at once";
  runFrame();
  runFrame();
  EXPECT_EQ(told, "0.75 1 done ");
}

TEST_F(TasksTest, TheBudgetSpreadsQuickWorkOverFrames) {
  int done = 0;
  auto task = TaskBuilder::buildParalelTask([&](TaskBuilder& b) {
    for (int i = 0; i < 5; ++i)
      b.DO_ACTION([&] {
        ++done;
        Clock::step(20);
      });
  });
  task->setTimeLimitation(30);
  run(task);
  // Each action takes 20 ms of the manual clock. After the first, 20 of 30 ms are used and another
  // may start; after the second it is 40, and the rest waits for the next frame.
  EXPECT_EQ(done, 2);
  runFrame();
  EXPECT_EQ(done, 4);
  runFrame();
  EXPECT_EQ(told, "0.4 0.8 1 done ");
}

TEST_F(TasksTest, AMissingPictureIsOnlyAWarningAndItsGroupIsWaitedFor) {
  auto pictures = make<Pictures>();
  setAssetLoader(pictures);
  run(TaskBuilder::buildSequencialTask([&](TaskBuilder& b) {
    b.PARALLEL();
    b.ADD_IMAGE("there.png");
    b.ADD_IMAGE("gone.png");
    b.ADD_IMAGE_ASYNC("late.png");
    b.END();
  }));
  // The missing picture counts as finished, so 2 of 3 are done. The warning names the file as the
  // test gave it, without the language prefix.
  EXPECT_EQ(told, "warning:addImage failed, file: gone.png 0.66666666666667 ");
  pictures->answer(false);
  runFrame();
  runFrame();
  EXPECT_EQ(
      told,
      "warning:addImage failed, file: gone.png 0.66666666666667 warning:addImageAsync failed, file: late.png 1 done ");
}

TEST_F(TasksTest, AThrowStopsEveryGroupAboveAndWhatRunsBeside) {
  expectError("no hero");
  auto root = TaskBuilder::buildParalelTask([&](TaskBuilder& b) {
    b.ADD_TASK(1, waiting());
    b.SEQUENCE();
    b.DO_ACTION([] { throw std::runtime_error("no hero"); });
    b.DO_ACTION([&] { told += "never "; });
    b.END();
  });
  run(root);
  runFrame();
  EXPECT_EQ(told, "error:no hero stopped ");
  EXPECT_FALSE(root->isRunning());
  // One entry each for the action that threw, the sequence around it and the root.
  EXPECT_EQ(root->traceError().size(), 3u);
  root->recoveryFromError();
  EXPECT_TRUE(root->traceError().empty());
}

TEST_F(TasksTest, AnAbortedTaskIsSilentAfterwards) {
  Ref<CustomTask> slow = waiting();
  auto root = make<SequencialTask>();
  root->addTask(1, slow);
  run(root);
  root->abort();
  // Finishing after the abort must not add a "1" or a "done".
  slow->finish();
  runFrame();
  EXPECT_EQ(told, "0 stopped aborted ");
}

TEST_F(TasksTest, UnbalancedGroupsDontBuild) {
  // The first builder leaves a group open, the second closes one that was never opened.
  EXPECT_ANY_THROW(TaskBuilder::buildParalelTask([](TaskBuilder& b) { b.SEQUENCE(); }));
  EXPECT_ANY_THROW(TaskBuilder::buildParalelTask([](TaskBuilder& b) {
    b.END();
    b.DO_ACTION([] {});
  }));
}
