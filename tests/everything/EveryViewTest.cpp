#include <gmock/gmock.h>

#include <algorithm>
#include <map>
#include <set>

#include "database/DataReader.h"
#include "engine/stage/Scheduler.h"
#include "engine/stage/Stage.h"
#include "foundation/EventDispatcher.h"
#include "qel/base/game/QelGameContext.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/server/ServerEvents.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "tests/everything/ViewSamples.h"
#include "tests/support/PlayingTest.h"
#include "vosk/ModuleRecord.h"

namespace {

std::map<std::string_view, ViewSample::Make>& samples() {
  static std::map<std::string_view, ViewSample::Make> instance;
  return instance;
}

struct ViewCase {
  std::string view;
  Size window;
};

void PrintTo(const ViewCase& view, std::ostream* out) {
  *out << view.view << " at " << view.window.width << "x" << view.window.height;
}

// Scenes are views too; they have tests of their own.
std::vector<ViewCase> allViews() {
  std::vector<ViewCase> cases;
  for (auto module = kAllModules; *module; ++module)
    for (const ModuleRecord::View& view : (*module)->views)
      if (!view.name.ends_with("Scene"))
        for (Size window : {Size{1136, 852}, Size{1386, 640}}) cases.push_back({std::string(view.name), window});
  return cases;
}

std::string nameOfCase(const testing::TestParamInfo<ViewCase>& info) {
  return info.param.view + (info.param.window.height > 640 ? "_Narrow" : "_Wide");
}

void collectNodes(const Node& node, std::vector<std::string>& paths) {
  paths.push_back(node.describePath());
  for (const Ref<Node>& child : node.getChildren()) collectNodes(*child, paths);
}

// Waits for taps, and has no room for a finger.
void collectUntouchable(const Node& node, std::vector<std::string>& paths) {
  if (!node.isVisible()) return;
  if (node.isTouchEnabled() && (node.getWidth() <= 0 || node.getHeight() <= 0)) paths.push_back(node.describePath());
  for (const Ref<Node>& child : node.getChildren()) collectUntouchable(*child, paths);
}

// What is in `after` but not in `before`.
std::vector<std::string> addedTo(std::vector<std::string> before, std::vector<std::string> after) {
  std::sort(before.begin(), before.end());
  std::sort(after.begin(), after.end());
  std::vector<std::string> added;
  std::set_difference(after.begin(), after.end(), before.begin(), before.end(), std::back_inserter(added));
  return added;
}

class EveryViewTest : public testing::WithParamInterface<ViewCase>, public PlayingTest {
 protected:
  EveryViewTest() : PlayingTest({}, GetParam().window) {}

  struct Traces {
    std::vector<std::string> nodes, timers, listeners;
  };
  void openAndLeave() {
    open(GetParam().view, ViewSample::find(GetParam().view, game()));
    waitForServer();
    step(1);
    std::vector<std::string> untouchable;
    collectUntouchable(*Stage::getRunningScene(), untouchable);
    EXPECT_THAT(untouchable, testing::IsEmpty()) << "can't be tapped";
    for (int i = 0; i < 10 && scene().closeTopPopupView(); ++i) waitUntilAtRest();
    for (int i = 0; i < 10 && topView() != "emptyView"; ++i) scene().popView();
    step(0.5);
    EXPECT_EQ(topView(), "emptyView");
  }
  Traces findTraces() {
    Traces traces{{}, LuaScheduler::describeTimers(), game().getContext()->getEventDispatcher()->describeListeners()};
    collectNodes(*Stage::getRunningScene(), traces.nodes);
    collectNodes(*Stage::getNotificationNode(), traces.nodes);
    return traces;
  }
};

}  // namespace

ViewSample::ViewSample(std::string_view view, Make makeData) {
  if (!samples().emplace(view, makeData).second) throw std::logic_error("two samples for " + std::string(view));
}

Value ViewSample::find(std::string_view view, QelGame& game) {
  auto found = samples().find(view);
  return found == samples().end() ? Value() : found->second(game);
}

TEST(Everything, EverySampleAndResetOfAModuleIsKnown) {
  std::set<std::string_view> views;
  for (auto module = kAllModules; *module; ++module) {
    for (const ModuleRecord::View& view : (*module)->views) views.insert(view.name);
    for (const ModuleRecord::Duty& duty : (*module)->duties) {
      const char* table = duty.hook == ModuleRecord::kReset   ? "Reset"
                          : duty.hook == ModuleRecord::kStart ? "UnlockSystem"
                                                              : nullptr;
      if (table && !duty.subject.empty() && !DataReader::getRecordById(table, duty.subject))
        ADD_FAILURE() << duty.system << " waits for \"" << duty.subject << "\", which " << table << " lacks";
    }
  }
  for (const auto& [view, makeData] : samples()) EXPECT_TRUE(views.contains(view)) << "a sample for no view: " << view;
}

TEST_P(EveryViewTest, OpensFromTheSampleDataAndLeavesNothingBehind) {
  addView<QelAreaViewMediator>("emptyView");
  game().switchToScene("mainScene", {}, Value::map({{"viewName", "emptyView"}}));
  waitUntilAtRest();
  takeComplaints();
  // The first time also makes the Systems that the view uses; they stay.
  openAndLeave();
  EXPECT_THAT(takeComplaints(), testing::IsEmpty())
      << "What it can't do without may stand in tests/everything/ (ViewSamples.h)";

  const Traces before = findTraces();
  openAndLeave();
  const Traces after = findTraces();
  EXPECT_THAT(addedTo(before.nodes, after.nodes), testing::IsEmpty()) << "nodes left behind";
  EXPECT_THAT(addedTo(before.timers, after.timers), testing::IsEmpty()) << "timers left behind";
  EXPECT_THAT(addedTo(before.listeners, after.listeners), testing::IsEmpty()) << "listeners left behind";
}

INSTANTIATE_TEST_SUITE_P(Views, EveryViewTest, testing::ValuesIn(allViews()), nameOfCase);
