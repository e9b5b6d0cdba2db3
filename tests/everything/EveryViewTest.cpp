#include <gmock/gmock.h>

#include <algorithm>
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
#include "tests/support/ScreenFaults.h"
#include "vosk/ModuleRecord.h"

namespace {

constexpr Size kNarrowWindow{1136, 852}, kWideWindow{1494, 640};

struct ModuleCase {
  const ModuleRecord* module;
};
void PrintTo(const ModuleCase& tested, std::ostream* out) { *out << tested.module->name; }

// One game and one login for all views of a module.
std::vector<ModuleCase> modulesWithViews() {
  std::vector<ModuleCase> cases;
  for (auto module = kAllModules; *module; ++module)
    if (!listViews(**module).empty()) cases.push_back({*module});
  return cases;
}

void collectNodes(const Node& node, std::vector<std::string>& paths) {
  paths.push_back(node.describePath());
  for (const Ref<Node>& child : node.getChildren()) collectNodes(*child, paths);
}

// What is in `after` but not in `before`.
std::vector<std::string> addedTo(std::vector<std::string> before, std::vector<std::string> after) {
  std::sort(before.begin(), before.end());
  std::sort(after.begin(), after.end());
  std::vector<std::string> added;
  std::set_difference(after.begin(), after.end(), before.begin(), before.end(), std::back_inserter(added));
  return added;
}

class EveryViewTest : public testing::WithParamInterface<ModuleCase>, public PlayingTest {
 protected:
  EveryViewTest() : PlayingTest(kVeteran) { addView<QelAreaViewMediator>("emptyView"); }

  struct Traces {
    std::vector<std::string> nodes, timers, listeners;
  };
  void beginEmptyScene(Size window) {
    Stage::resizeFrame(static_cast<int>(window.width), static_cast<int>(window.height));
    game().switchToScene("mainScene", {}, Value::map({{"viewName", "emptyView"}}));
    waitForServer();
    takeComplaints();
  }
  void lookAt(std::string_view view) {
    open(view, ViewSample::find(view, game()));
    waitForServer();
    for (int i = 0; i < 12; ++i) Stage::step(0.1);
    const Node* popup = scene().getPopupViewAtIndex(-1);
    std::string faults;
    for (const std::string& fault : findScreenFaults(popup ? *popup : *scene().getTopView()))
      if (!MeantSo::covers(view, fault)) faults += "\n  " + fault;
    if (!faults.empty()) ADD_FAILURE() << "Mend these, or say that they are meant so (ViewSamples.h):" << faults;
    leave();
    EXPECT_THAT(takeComplaints(), testing::IsEmpty())
        << "What it can't do without may stand in tests/everything/ (ViewSamples.h)";
  }
  void leave() {
    for (int i = 0; i < 10 && scene().closeTopPopupView(); ++i) waitUntilAtRest();
    for (int i = 0; i < 10 && topView() != "emptyView"; ++i) scene().popView();
    waitForServer();
    for (int i = 0; i < 5; ++i) Stage::step(0.1);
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
  for (std::string_view view : ViewSample::listAll())
    EXPECT_TRUE(views.contains(view)) << "a sample for no view: " << view;
}

TEST_P(EveryViewTest, OpensForTheVeteranWithoutSlipsAndLeavesNothingBehind) {
  for (std::string_view view : listViews(*GetParam().module)) {
    {
      // The first time also makes the Systems that the view uses; they stay.
      SCOPED_TRACE(std::string(view) + " at 21:9");
      beginEmptyScene(kWideWindow);
      lookAt(view);
    }
    SCOPED_TRACE(std::string(view) + " at 4:3");
    beginEmptyScene(kNarrowWindow);
    const Traces before = findTraces();
    lookAt(view);
    const Traces after = findTraces();
    EXPECT_THAT(addedTo(before.nodes, after.nodes), testing::IsEmpty()) << "nodes left behind";
    EXPECT_THAT(addedTo(before.timers, after.timers), testing::IsEmpty()) << "timers left behind";
    EXPECT_THAT(addedTo(before.listeners, after.listeners), testing::IsEmpty()) << "listeners left behind";
  }
}

INSTANTIATE_TEST_SUITE_P(Modules, EveryViewTest, testing::ValuesIn(modulesWithViews()),
                         [](const auto& info) { return std::string(info.param.module->name); });
