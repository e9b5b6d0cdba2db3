#include <gmock/gmock.h>

#include "foundation/dunmar/CustomTask.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/utils/loading/LoadingMediator.h"
#include "tests/support/GameTest.h"

using dunmar::CustomTask;
using dunmar::TaskResult;
using testing::DoubleNear;
using testing::IsSupersetOf;

namespace {

struct ProgressWatcher : LoadingWidget {
  explicit ProgressWatcher(std::vector<double>& seen) : LoadingWidget(Value::map()), seen(seen) {}
  void onProgress(dunmar::Task*, double progress) override { seen.push_back(progress); }
  std::vector<double>& seen;
};

Ref<dunmar::Task> quickTask() {
  return make<CustomTask>([](CustomTask*) { return TaskResult::done(); });
}

}  // namespace

class LoadingTest : public GameTest {
 protected:
  // Opens the loading screen with this plan. Returns how many seconds it took.
  double load(const Ref<LoadingPlan>& plan) {
    bool isDone = false;
    plan->widget = game().getInjector()->instantiate<ProgressWatcher>(seen);
    plan->onCompleted = [&] { isDone = true; };
    dispatch(ViewEvent(EVT_PUSH_VIEW, "loadingView", {}, Value::map({{"plan", plan}})));
    double seconds = 0;
    for (; !isDone && seconds < 5; seconds += 0.01) step(0.01);
    return seconds;
  }
  std::vector<double> seen;
};

TEST_F(LoadingTest, ShowsThePartsByTheirWeight) {
  auto plan = make<LoadingPlan>();
  plan->entries = {{0.7, quickTask(), {}}, {0.2, nullptr, [] { return quickTask(); }}, {0.1, quickTask(), {}}};
  EXPECT_LT(load(plan), 0.5);
  EXPECT_THAT(seen,
              IsSupersetOf({DoubleNear(0, 1e-6), DoubleNear(0.7, 1e-6), DoubleNear(0.9, 1e-6), DoubleNear(1, 1e-6)}));
}

TEST_F(LoadingTest, AShortLoadLastsAsLongAsAskedFor) {
  auto plan = make<LoadingPlan>();
  plan->entries = {{1, quickTask(), {}}};
  plan->minLoadingDurationMs = 1000;
  EXPECT_NEAR(load(plan), 1, 0.2);
  EXPECT_GT(seen.size(), 8u);
}

TEST_F(LoadingTest, ThePlainScreenShowsPercentAndTellsOfAFailure) {
  Ref<CustomTask> task = make<CustomTask>([](CustomTask*) { return TaskResult::pending(); });
  std::string failure;
  open("commonLoadingView", Value::map({{"loadingTask", task}, {"onFailed", Value::Function([&](const Value& error) {
                                                                  failure = error.asText();
                                                                  return Value();
                                                                })}}));
  task->reportProgress(0.5);
  EXPECT_NE(screen().find("50%"), std::string::npos) << screen();
  task->reportError("no file");
  step(0.1);
  EXPECT_EQ(failure, "no file");
}
